import { appendFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { FontSize } from '../src/components/theme/fontStyles';
import type { BareRoute, RouteName } from '../src/navigation/routes';
import { coveredOn, findingsOn, type Sight, sightAtRest } from './every-route/findings';
import { LANGUAGE, Walker } from './every-route/walker';
import { AROUND, BY_NAME, FORMS, THERE, WALKS, type Walk } from './every-route/walks';
import { askedBy, expect, submitSignIn, test, withOlderBackEnd, withoutHints } from './support';
import { answerPhone, onAndroid } from './support/android';
import { withTextSize } from './support/textSize';

/*
 * The walks go over a small Android phone with the largest text, since all other tests take an iPhone's branches, and
 * most of them the usual size. WALK_PHONE=iphone, WALK_SIZE=390x844, WALK_TEXT=NORMAL and WALK_LANGUAGE=es (vi, zh,
 * zh-Hant) choose another.
 * WALK_PICTURES=folder takes a picture of each route, and lists the texts that are cut in `cut.txt` there.
 */
const PICTURES = process.env.WALK_PICTURES;
const MOST_SCREENFULS = 5;
const [width, height] = (process.env.WALK_SIZE ?? '320x568').split('x').map(Number);
const fontSize = (process.env.WALK_TEXT ?? 'EXTRA_LARGE') as FontSize;

test.use({ viewport: { width, height }, locale: LANGUAGE, permissions: ['camera', 'microphone'] });

/** What scrolls up and down under the middle of the window. */
const scrollerOf = (page: Page) =>
  page.evaluateHandle(() =>
    document
      .elementsFromPoint(innerWidth / 2, innerHeight / 2)
      .find((each) => /auto|scroll/.test(getComputedStyle(each).overflowY) && each.scrollHeight > each.clientHeight),
  );

/** A long page leaves further screenfuls, as `Route.2.png` and so on. */
async function takePictures(page: Page, route: RouteName, { cut, broken }: Sight) {
  await page.screenshot({ path: `${PICTURES}/${route}.png` });
  const scroller = await scrollerOf(page);
  const scrollBy = (screenfuls: number) =>
    scroller.evaluate((element, by) => {
      if (!element) return false;
      const before = element.scrollTop;
      element.scrollTop += by * (element.clientHeight - 30);
      return element.scrollTop > before + 8;
    }, screenfuls);
  for (let count = 2; count <= MOST_SCREENFULS && (await scrollBy(1)); count += 1) {
    await page.screenshot({ path: `${PICTURES}/${route}.${count}.png` });
  }
  await scrollBy(-MOST_SCREENFULS);
  const lines = [...cut.map((text) => `cut: ${text}`), ...broken.map((text) => `broken word: ${text}`)];
  appendFileSync(
    `${PICTURES}/cut.txt`,
    [...new Set(lines)].map((line) => `${route} ${JSON.stringify(line)}\n`).join(''),
  );
}

for (const [name, { patient, olderBackEnd, stops }] of Object.entries<Walk>(WALKS)) {
  test(`every route opens without a fault: ${name}`, async ({ page, backend }) => {
    test.slow();
    const walker = new Walker(page, backend);
    const isAsking = () => askedBy(page).length > 0;
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(`thrown: ${error.message}`));
    page.on('console', (line) => {
      if (line.type() === 'error') errors.push(`console: ${line.text()} ${line.location().url}`);
    });

    if (process.env.WALK_PHONE !== 'iphone') await onAndroid(page);
    answerPhone(page, true);
    await withoutHints(page);
    await withTextSize(page, fontSize);
    if (olderBackEnd) await withOlderBackEnd(page);
    if (patient) await submitSignIn(page, patient);
    else await page.goto('/');
    await walker.reach(patient ? 'PatientMode' : 'GuestMode');
    await sightAtRest(page, isAsking);

    for (const route of Object.keys(stops) as RouteName[]) {
      await test.step(route, async () => {
        const way = stops[route];
        if (way === AROUND) return walker.reach(route);
        if (way === BY_NAME) await walker.open(route as BareRoute);
        else if (way !== THERE) await way?.(walker);
        await walker.reach(route);
        const sight = await sightAtRest(page, isAsking);
        if (PICTURES) await takePictures(page, route, sight);
        const stayed = (await walker.where()).includes(route);
        const findings = [...(await findingsOn(page, route, sight)), ...(await coveredOn(page)), ...errors.splice(0)];
        if (!stayed) findings.push('it closed by itself');
        if (FORMS[route]) {
          await FORMS[route](walker);
          await sightAtRest(page, isAsking);
          if (PICTURES) await page.screenshot({ path: `${PICTURES}/${route}.form.png` });
          findings.push(...(await coveredOn(page)));
        }
        expect.soft([...new Set(findings)].map((finding) => `${route}: ${finding}`)).toEqual([]);
      });
    }
  });
}
