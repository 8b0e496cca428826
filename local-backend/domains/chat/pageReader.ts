import type { Domain } from '../../domain.ts';

const LONGEST_PAGE = 500_000;

const FLU_SHOTS = `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>Flu shots at Pelbrook Family Clinic</title>
    <meta name="description" content="Walk in Monday to Friday, 8 to 5. No appointment &amp; no charge." />
    <meta property="og:image" content="../../pictures/heart.png" />
  </head>
  <body style="font: 16px/1.5 sans-serif"><h1>Flu shots</h1><p>Walk in Monday to Friday, 8 to 5.</p></body>
</html>`;

/** A browser may not fetch foreign pages for a link's preview: this does it in its place, for a signed-in patient. */
export const pageReader: Domain = {
  site(app, services) {
    app.get('/pages/clinic/flu-shots.html', (context) => context.html(FLU_SHOTS));

    app.get('/page-reader', async (context) => {
      services.patientOf(context);
      const address = context.req.query('url') ?? '';
      if (!/^https?:\/\//.test(address)) return context.text('Not a web address', 400);
      const reply = await fetch(address, { signal: AbortSignal.timeout(10_000) }).catch(() => null);
      if (!reply?.ok) return context.text('The page was not reached', 502);
      const type = reply.headers.get('Content-Type') ?? '';
      const html = type.includes('html') ? (await reply.text()).slice(0, LONGEST_PAGE) : '';
      if (!reply.bodyUsed) await reply.body?.cancel();
      return context.json({ address: reply.url, type, html });
    });
  },
};
