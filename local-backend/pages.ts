import { existsSync, readFileSync } from 'node:fs';
import { Hono } from 'hono';
import { ARTICLES, type Article } from './content/articles.ts';
import { PAGE_BRIDGE } from './pageBridge.ts';

export const page = (title: string, body: string) => `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <style>body { font: 16px/1.5 sans-serif; color: #363b3e; margin: 20px; } h1 { font-size: 22px; } a { color: #1f66b3; }</style>
  </head>
  <body><h1>${title}</h1>${body}</body>
</html>`;

const DOCUMENTS: Record<string, [title: string, body: string]> = {
  shop: ['Supplies', '<p>The shop of the local back end sells nothing.</p>'],
  'shop/collections/halvora-app-supplies': ['Lancets and test strips', '<p>Here the shop would offer them.</p>'],
  store: ['App store', '<p>Here the phone would open its app store.</p>'],
  'new-app': ['The new Halvora app', '<p>Here the new app would be introduced.</p>'],
};

const paragraph = (text: string) => {
  if (text.startsWith('# ')) return `<h2>${text.slice(2)}</h2>`;
  return text.startsWith('- ') ? `<li>${text.slice(2)}</li>` : `<p>${text}</p>`;
};

/** Tells the app its height and lets it change the size of the text. */
const ARTICLE_SCRIPT = `<script>
  const tellHeight = () => {
    const height = String(Math.ceil(document.body.getBoundingClientRect().height));
    window.ReactNativeWebView?.postMessage(height);
  };
  new ResizeObserver(tellHeight).observe(document.body);
  const changeFontSize = ({ data }) => {
    try {
      const { action, fontSize } = JSON.parse(data);
      if (action === 'CHANGE_FONT_SIZE') document.body.style.fontSize = fontSize + 'px';
    } catch {}
  };
  addEventListener('message', changeFontSize);
  document.addEventListener('message', changeFontSize);
</script>`;

const ARTICLE_STYLE = `<style>
  html { font-size: 100%; }
  body { margin: 0; padding: 4px 20px 24px; font-size: 18px; }
  h1 { font-size: 1.4em; line-height: 1.25; }
  h2 { font-size: 1.1em; margin-bottom: 0; }
  li { margin: 6px 0 6px 20px; }
  a { color: #3177c9; }
  video { width: 100%; border-radius: 8px; }
</style>`;

function articlePage({ name, picture, body, video, related }: Article) {
  const next = ARTICLES.find(({ id }) => id === related[0]);
  const player = video ? `<video controls playsinline src="/pictures/${video}"></video>` : '';
  const link = next ? `<p>Read next: <a href="${next.id}">${next.name}</a></p>` : '';
  const preview = `<meta property="og:image" content="/pictures/${picture}.png" />`;
  return page(
    name,
    preview + PAGE_BRIDGE + ARTICLE_STYLE + player + body.map(paragraph).join('') + link + ARTICLE_SCRIPT,
  );
}

/** The site with the terms and the privacy policy. */
const termsSite = new Hono().get('/:folder{terms|privacy}/:file{\\w+\\.html}', (context, next) => {
  const { folder, file } = context.req.param();
  const document = `local-backend/documents/${folder}/${file}`;
  return existsSync(document) ? context.html(readFileSync(document, 'utf8')) : next();
});

/** Web pages that the app opens. */
export const pages = new Hono()
  .route('/', termsSite)
  .get('/articles/:id', (context) => {
    const article = ARTICLES.find(({ id }) => id === context.req.param('id'));
    return article ? context.html(articlePage(article)) : context.html(page('Not found', ''), 404);
  })
  .get('/:name{.+}', (context) => {
    const document = DOCUMENTS[context.req.param('name')];
    return document ? context.html(page(...document)) : context.html(page('Not found', ''), 404);
  });
