// Draws the app's icons, splash picture and browser icon from its logo: `node scripts/draw-icons.mjs`.
import { chromium } from '@playwright/test';
import { findChromium } from './setup.mjs';

const FOLDER = process.argv[2] ?? 'src/assets/appIcons';

/**
 * Drawn in a box of 80 by 80 whose middle is 40,40, which `scaled` and the `viewBox` below rely
 * on.
 */
const HEART = 'M40 63C24 51 14 42 14 31a13.5 13.5 0 0 1 26-5 13.5 13.5 0 0 1 26 5c0 11-10 20-26 32z';
const pulse = (colour) =>
  `<path d="M21 38h9l5-10 7 20 6-14 3 4h8" fill="none" stroke="${colour}" stroke-width="4"
    stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * The radius counts in units of that box: 18 becomes about 115 pixels in a picture of 512, and 0
 * leaves square corners.
 */
const ground = (radius) =>
  `<linearGradient id="ground" x2="1" y2="1"><stop stop-color="#4F9AE8"/><stop offset="1" stop-color="#245FA6"/>
  </linearGradient><rect width="80" height="80" rx="${radius}" fill="url(#ground)"/>`;
const heart = `<path d="${HEART}" fill="#fff"/>${pulse('#3177C9')}`;
/** Android colours these itself: only their shape counts. */
const outline = `<mask id="cut"><path d="${HEART}" fill="#fff"/>${pulse('#000')}</mask>
  <rect width="80" height="80" fill="#fff" mask="url(#cut)"/>`;
/**
 * Moves the middle to the origin, scales, and moves it back, so the drawing stays centred. With
 * 0.68 the heart's left edge goes from 14 to 22.32, with 1.4 to 3.6.
 */
const scaled = (factor, drawing) =>
  `<g transform="translate(40 40) scale(${factor}) translate(-40 -40)">${drawing}</g>`;

/**
 * File name, side in pixels, and what is drawn.
 */
const PICTURES = [
  ['icon', 1024, ground(0) + heart],
  // Launchers cut their own shape out of the middle two thirds.
  ['foreground', 512, scaled(0.68, heart)],
  ['monochrome', 512, scaled(0.68, outline)],
  ['notification', 96, scaled(1.4, outline)],
  ['logo', 512, ground(18) + heart],
];

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const [name, size, drawing] of PICTURES) {
  await page.setViewportSize({ width: size, height: size });
  // The SVG has no size of its own and takes the page's width, so the viewport must be set first.
  await page.setContent(`<body style="margin:0"><svg viewBox="0 0 80 80" style="display:block">${drawing}</svg>`);
  // Without `omitBackground` the page's white would fill what the drawing leaves clear.
  await page.screenshot({ path: `${FOLDER}/${name}.png`, omitBackground: true });
}
await browser.close();
