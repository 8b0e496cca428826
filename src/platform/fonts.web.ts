import { Asset } from 'expo-asset';

const face = (weight: string, file: number) => `@font-face {
  font-family: 'NotoSans-Regular';
  font-weight: ${weight};
  font-display: swap;
  src: url('${Asset.fromModule(file).uri}');
}`;

/** One family with two weights, fetched when a text first needs them. */
export async function loadFonts() {
  const style = document.createElement('style');
  style.textContent = [
    face('100 500', require('@expo-google-fonts/noto-sans/400Regular/NotoSans_400Regular.ttf')),
    face('600 900', require('@expo-google-fonts/noto-sans/700Bold/NotoSans_700Bold.ttf')),
  ].join('\n');
  document.head.append(style);
}

/** Sends for them before the first text, which then needn't be set twice. */
export function fetchFonts() {
  for (const weight of ['normal', 'bold']) document.fonts.load(`${weight} 1em NotoSans-Regular`).catch(() => {});
}
