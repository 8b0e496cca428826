// The PDF writer of the browser build comes without types: this is what we use of it.

declare module 'pdfmake/build/pdfmake.min.js' {
  const writer: {
    addVirtualFileSystem(files: Record<string, string>): void;
    addTableLayouts(layouts: Record<string, object>): void;
    setUrlAccessPolicy(mayLoad: (address: string) => boolean): void;
    createPdf(definition: object): { getBuffer(): Promise<Uint8Array> };
  };
  export default writer;
}

declare module 'pdfmake/build/vfs_fonts.js' {
  const files: Record<string, string>;
  export default files;
}
