// `node scripts/make-recordings.mjs`: speaks the tutorials anew from the language tables, and makes the local back end's
// meter videos. It needs espeak-ng and ffmpeg. Run it when the text of a spoken step has changed.
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** The espeak-ng voice of each table. Vietnamese names the English recordings. */
const SPEAKERS = [
  { table: 'en', voice: 'en-us', language: 'english' },
  { table: 'es', voice: 'es-419', language: 'spanish' },
  { table: 'zh', voice: 'cmn-latn-pinyin', language: 'mandarin' },
  { table: 'zh-Hant', voice: 'yue', language: 'cantonese' },
];

/** The texts of the steps. The key `<prefix><number of the step>` holds the name of each one's file. */
const TUTORIALS = {
  Tutorial_Step_: [
    'Fully insert the tube all the way into the port on the left side of the device',
    'Remove any clothing on your left arm before measuring Make sure your arm is resting on a flat surface',
    'Make sure that the tube is pointing towards your fingers',
    'Make sure the cuff is 1/2 inch(about 2 fingers) above the elbow bend',
    'Allow 2 fingers to fit underneath the cuff',
    'Place your arm on a supportive surface at heart level',
  ],
  QC6_Tutorial_Step_: [
    'Equipment list',
    'Wash hands thoroughly with warm water',
    'Remove the gray cap of the lancing device',
    'Twist off blue cap from the lancet and place gray cap back onto the lancing device',
    'Twist the gray cap to adjust the number based on the thickness of your skin',
    'Twist white cap until you hear a click and the gray button pops up',
  ],
};

const VIDEO_TEXTS = ['Insert Blood Glucose Meter', 'Insert Test Strip', 'With the blood drop'];

const folder = mkdtempSync(join(tmpdir(), 'recordings-'));
const speech = join(folder, 'speech.wav');

const speak = (voice, text) => execFileSync('espeak-ng', ['-v', voice, '-s', '150', '-w', speech], { input: text });
const encode = (...options) => execFileSync('ffmpeg', ['-v', 'error', '-y', ...options]);
/** The same input gives the same bytes. */
const SMALL = ['-ac', '1', '-b:a', '24k', '-bitexact'];

for (const { table, voice, language } of SPEAKERS) {
  const texts = JSON.parse(readFileSync(`src/i18n/tables/${table}.json`, 'utf8'));
  const textOf = (key) => {
    if (!texts[key]) throw new Error(`${table}.json has no text "${key}"`);
    return texts[key];
  };
  for (const [prefix, steps] of Object.entries(TUTORIALS)) {
    steps.forEach((key, index) => {
      speak(voice, textOf(key));
      encode('-i', speech, ...SMALL, `src/assets/sounds/${textOf(prefix + (index + 1))}`);
    });
  }
  speak(voice, VIDEO_TEXTS.map(textOf).join('.\n'));
  encode(
    ...['-loop', '1', '-framerate', '2', '-i', 'local-backend/pictures/meter.png', '-i', speech, '-t', '10'],
    ...['-vf', 'scale=-2:360', '-pix_fmt', 'yuv420p', '-profile:v', 'baseline', '-movflags', '+faststart', ...SMALL],
    `local-backend/pictures/meter-tutorial-${language}.mp4`,
  );
  console.log(`${language}: spoken by the voice ${voice}`);
}
rmSync(folder, { recursive: true });
