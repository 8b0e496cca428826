/*
 * Fetches a web page for the chat's link previews and returns its address, type and HTML. It also
 * serves two small pages of its own that chat messages link to. A requested address is checked for
 * form first, then read either through this app's own routes or by readPublicPage; a failure on
 * either way ends in the same 502.
 */
import { type Domain, originOf } from '../../domain.ts';
import { readPublicPage } from '../../publicWeb.ts';

/** What of this back end's own may be read: not its controls, nor anybody's records. */
const OWN_SITE = /^\/(pages|pictures)\//;

/**
 * The picture's address is relative and resolves against the page's own, to /pictures/heart.png.
 * The description holds an entity, which must be decoded to show "&".
 */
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

/**
 * Has no description, so a preview of it must do with the title and the picture.
 */
const STRETCHING = `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>Five minutes of stretching</title>
    <meta property="og:image" content="../../pictures/bands.png" />
    <style>
      body { margin: 0; font: 18px/1.5 sans-serif; color: #2D3238; }
      header { padding: 60px 20px 4px; background: #E3EEFA; }
      main { padding: 0 20px 20px; }
      h1 { font-size: 24px; line-height: 1.25; }
      label { display: flex; align-items: center; gap: 12px; padding: 12px 0; border-top: 1px solid #E5E5E5; }
      input { flex: none; width: 24px; height: 24px; accent-color: #3177C9; }
    </style>
  </head>
  <body>
    <header><h1>Five minutes of stretching</h1></header>
    <main>
      <p>Sit on a firm chair, and tick each step when you have done it.</p>
      <label><input type="checkbox" />Roll your shoulders ten times.</label>
      <label><input type="checkbox" />Reach up with both arms, and count to ten.</label>
      <label><input type="checkbox" />Circle each foot ten times.</label>
    </main>
  </body>
</html>`;

/** A browser may not fetch foreign pages for a link's preview: this does it in its place, for a signed-in patient. */
export const pageReader: Domain = {
  site(app, services) {
    app.get('/pages/clinic/flu-shots.html', (context) => context.html(FLU_SHOTS));
    app.get('/pages/activities/stretching.html', (context) => context.html(STRETCHING));

    async function readOwnPage({ href }: URL) {
      // Hono answers this within the process, without a network connection.
      const reply = await app.request(href);
      const type = reply.headers.get('Content-Type') ?? '';
      const html = type.includes('html') ? await reply.text() : '';
      // Only HTML is read. The body of a picture is cancelled instead, so that its stream isn't
      // left open.
      if (!reply.bodyUsed) await reply.body?.cancel();
      return reply.ok ? { address: href, type, html } : null;
    }

    app.get('/page-reader', async (context) => {
      services.patientOf(context);
      const address = context.req.query('url') ?? '';
      // URL.canParse alone would accept other schemes, such as "file:", and the pattern alone
      // would let malformed addresses reach the constructor below, which throws on them.
      if (!/^https?:\/\//.test(address) || !URL.canParse(address)) return context.text('Not a web address', 400);
      const url = new URL(address);
      // The parsed path has its dot segments resolved: "/pages/../x" has become "/x" and doesn't
      // match OWN_SITE.
      const isOwn = url.origin === originOf(context) && OWN_SITE.test(url.pathname);
      // A thrown error becomes null, the same as a reply that wasn't ok.
      const page = await (isOwn ? readOwnPage(url) : readPublicPage(url)).catch(() => null);
      return page ? context.json(page) : context.text('The page was not reached', 502);
    });
  },
};
