import { appendFileSync } from 'node:fs';
import type { Page, Request } from '@playwright/test';
import { FONT_STYLES, type FontSize } from '../src/components/theme/fontStyles';
import type { BareRoute, RouteName } from '../src/navigation/routes';
import { findingsOn, type Sight, sightAtRest } from './every-route/findings';
import { LANGUAGE, Walker } from './every-route/walker';
import { AROUND, BY_NAME, THERE, WALKS, type Walk } from './every-route/walks';
import { expect, submitSignIn, test, withOlderBackEnd, withoutHints } from './support';

/*
 * WALK_PICTURES=folder takes a picture of each route, and lists the texts that are cut in `cut.txt` there.
 * WALK_SIZE=320x568, WALK_TEXT=EXTRA_LARGE and WALK_LANGUAGE=es (vi, zh, zh-Hant) choose the phone.
 */
const PICTURES = process.env.WALK_PICTURES;
const [width, height] = (process.env.WALK_SIZE ?? '390x844').split('x').map(Number);
const fontSize = (process.env.WALK_TEXT ?? 'NORMAL') as FontSize;

test.use({ viewport: { width, height }, locale: LANGUAGE, permissions: ['camera', 'microphone'] });

const chooseTextSize = (page: Page) =>
  page.addInitScript(
    (chosen) => {
      if (origin !== 'null') localStorage['halvora:functionality'] ??= JSON.stringify(chosen);
    },
    { fontSize, fontStyle: FONT_STYLES[fontSize] },
  );

/** Tells whether the app waits for an answer. The messaging service holds its requests open. */
function watchRequests(page: Page) {
  const open = new Set<Request>();
  page.on('request', (request) => {
    if (request.resourceType() !== 'media' && !request.url().includes('/subscribe')) open.add(request);
  });
  page.on('requestfinished', (request) => open.delete(request));
  page.on('requestfailed', (request) => open.delete(request));
  page.on('load', () => open.clear());
  return () => open.size > 0;
}

async function takePicture(page: Page, route: RouteName, { cut, broken }: Sight) {
  await page.screenshot({ path: `${PICTURES}/${route}.png` });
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
    const isAsking = watchRequests(page);
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(`thrown: ${error.message}`));
    page.on('console', (line) => {
      if (line.type() === 'error') errors.push(`console: ${line.text()} ${line.location().url}`);
    });

    await withoutHints(page);
    await chooseTextSize(page);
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
        if (PICTURES) await takePicture(page, route, sight);
        const stayed = (await walker.where()).includes(route);
        const findings = [...(await findingsOn(page, route, sight)), ...errors.splice(0)];
        if (!stayed) findings.push('it closed by itself');
        expect.soft([...new Set(findings)].map((finding) => `${route}: ${finding}`)).toEqual([]);
      });
    }
  });
}
