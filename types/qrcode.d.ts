declare module 'qrcode' {
  /** The code's squares row by row: 1 is dark. */
  export function create(text: string): { modules: { size: number; data: Uint8Array } };
}
