import { type Domain, originOf } from '../../domain.ts';
import { readPublicPage } from '../../publicWeb.ts';

/** What of this back end's own may be read: not its controls, nor anybody's records. */
const OWN_SITE = /^\/(pages|pictures)\//;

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

    async function readOwnPage({ href }: URL) {
      const reply = await app.request(href);
      const type = reply.headers.get('Content-Type') ?? '';
      const html = type.includes('html') ? await reply.text() : '';
      if (!reply.bodyUsed) await reply.body?.cancel();
      return reply.ok ? { address: href, type, html } : null;
    }

    app.get('/page-reader', async (context) => {
      services.patientOf(context);
      const address = context.req.query('url') ?? '';
      if (!/^https?:\/\//.test(address) || !URL.canParse(address)) return context.text('Not a web address', 400);
      const url = new URL(address);
      const isOwn = url.origin === originOf(context) && OWN_SITE.test(url.pathname);
      const page = await (isOwn ? readOwnPage(url) : readPublicPage(url)).catch(() => null);
      return page ? context.json(page) : context.text('The page was not reached', 502);
    });
  },
};
