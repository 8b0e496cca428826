import { once } from 'node:events';
import { createServer, type IncomingMessage } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { type Duplex, pipeline } from 'node:stream';
import { getRequestListener } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { type WebSocket, WebSocketServer } from 'ws';
import { ConnectionLost, type LocalBackend } from './app.ts';
import { type BrowserApp, fileOf } from './browserApp.ts';
import type { Socket } from './domain.ts';
import { pages } from './pages.ts';

interface Settings {
  /** Any free one if left out. */
  port?: number;
  /** This machine's name or address as a phone calls it. With it the back end listens to the whole network. */
  openAs?: string;
  app?: BrowserApp;
  /** The Metro server of `npm start`. It gets the app's sockets to it, and the front page is the one with the phone. */
  metro?: string;
}

const LOOPBACK = ['localhost', '127.0.0.1', '[::1]'];
const APP_PATHS = /^\/($|app$|_expo\/|assets\b)|\.bundle$/;
const METRO_SOCKETS = /^\/(hot|message)\b/;

/** Neither a foreign page nor a foreign name that was made to point at this machine gets an answer. */
function isLocal({ headers: { host, origin }, url }: IncomingMessage, names: string[]) {
  const isOurs = (address: string) => URL.canParse(address) && names.includes(new URL(address).hostname);
  // An article's frame has no origin, and its player says so. The pictures are nobody's data.
  const isArticleMedia = origin === 'null' && /^\/pictures\/[\w-]+\.mp4$/.test(url ?? '');
  return isOurs(`http://${host}`) && (origin === undefined || isArticleMedia || isOurs(origin));
}

const socketOf = (socket: WebSocket): Socket => ({
  send: (text) => socket.send(text),
  close: (code) => socket.close(code),
  onMessage: (listener) => socket.on('message', (data) => listener(String(data))),
  onClose: (listener) => socket.on('close', listener),
});

function passOn({ url, headers }: IncomingMessage, wire: Duplex, server: URL) {
  const other = connect(Number(server.port), server.hostname);
  const lines = Object.entries({ ...headers, host: server.host, origin: server.origin }).map((each) => each.join(': '));
  other.write([`GET ${url} HTTP/1.1`, ...lines, '', ''].join('\r\n'));
  pipeline(wire, other, wire, () => {});
}

/** Puts a back end on the network, with its pages and the browser app under the same address. */
export async function listen(backend: LocalBackend, { port = 0, openAs, app, metro }: Settings = {}) {
  const names = openAs ? [...LOOPBACK, openAs.toLowerCase()] : LOOPBACK;

  backend.app.route('/pages', pages);
  backend.app.use('/pictures/*', serveStatic({ root: './local-backend' }));
  backend.app.get('/phone', serveStatic({ path: './local-backend/phone/index.html' }));
  backend.app.use('/phone/*', serveStatic({ root: './local-backend' }));
  if (app) backend.app.get('/*', (context) => fileOf(app, new URL(context.req.url)));

  const answer = getRequestListener(
    async (request, { incoming }) => {
      const address = new URL(request.url);
      if (metro && address.pathname === '/') return Response.redirect(new URL('/phone', address));
      // The app's own files meet no fault.
      if (app && APP_PATHS.test(address.pathname)) return fileOf(app, address);
      try {
        return await backend.fetch(request);
      } catch (error) {
        if (!(error instanceof ConnectionLost)) throw error;
        // A lost connection is lost on the wire too.
        incoming.socket.destroy();
        return new Response();
      }
    },
    { overrideGlobalObjects: false },
  );
  const server = createServer((incoming, outgoing) =>
    isLocal(incoming, names) ? answer(incoming, outgoing) : outgoing.writeHead(403).end('Local callers only'),
  );
  // A caller that reuses a connection just as it is closed loses its request.
  server.keepAliveTimeout = 0;
  // When a connection that was used before breaks, a browser sends the request again by itself, whatever its method: a
  // lost answer would become a second reading.
  server.maxRequestsPerSocket = 1;

  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', async (incoming, wire, head) => {
    wire.on('error', () => wire.destroy());
    const address = `http://${incoming.headers.host}${incoming.url}`;
    if (!isLocal(incoming, names) || !URL.canParse(address)) return wire.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    const take = await backend.socketTaker(new Request(address, { headers: incoming.headers as HeadersInit }));
    if (take) {
      sockets.handleUpgrade(incoming, wire, head, (socket) => take(socketOf(socket.on('error', console.error))));
    } else if (metro && METRO_SOCKETS.test(incoming.url ?? '')) passOn(incoming, wire, new URL(metro));
    else wire.end('HTTP/1.1 404 Not Found\r\n\r\n');
  });

  await once(server.listen(port, openAs ? '0.0.0.0' : '127.0.0.1'), 'listening');
  const bound = server.address() as AddressInfo;
  return {
    bound,
    url: `http://localhost:${bound.port}`,
    close() {
      server.close();
      server.closeAllConnections();
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}
