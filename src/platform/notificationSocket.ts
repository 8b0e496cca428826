/*
 * Keeps a WebSocket to the notification service alive and passes its messages on in order. start
 * posts the session token, keeps the signature that comes back, sets the watchdog and opens the
 * first socket, whose address carries that signature. Frames then run from the socket through
 * parsed and receive to take, which hands lists to the caller's callbacks and acknowledges them.
 * The other methods write down the state and the time of the last sign of life; the watchdog reads
 * both to replace the socket or give up.
 */
import { uuidV4 } from './uuid';

export type EndReason = 'AUTH_FAILED' | 'REFRESH' | 'TIMEOUT' | 'BY_SELF';

export interface SocketCallbacks {
  onReady?(connectTime: number): void;
  /** True when the list is dealt with; otherwise the server sends it again. */
  onMessage?(list: string[]): boolean;
  onTerminated?(reason: EndReason): void;
  onFailure?(reason: string): void;
}

type PhoneField = 'phoneId' | 'phoneName' | 'phoneModel' | 'phoneOSVersion' | 'appVersion' | 'appBuildNumber';

export interface SocketOptions {
  /** Without a scheme. */
  baseUrl: string;
  ssl: boolean;
  token: string;
  connectionId: string;
  operation: SocketCallbacks;
  /** Seconds: the silence that ends the client, the silence that replaces the socket, and between two pings. */
  timeout?: { terminate?: number; reconnect?: number; heartbeatCycle?: number };
  mobileInfo?: Partial<Record<PhoneField, string>>;
}

type ServerFrame =
  | { type: 'PONG' | 'TERMINATE' | 'BYE' }
  | { type: 'READY'; initAckSeq: number; connectTime: number }
  /** `pre` is the `seq` of the transmission before it. */
  | { type: 'TRANSMISSION'; seq: number; pre: number; payload: string };

const AUTH_TIMEOUT = 15_000;
/**
 * Both the pace of the watchdog and the least age at which a silent socket may be replaced, in
 * milliseconds.
 */
const WATCH_EVERY = 5000;
/**
 * A socket closed with this code ends the client. After another code the watchdog connects again.
 */
const UNAUTHORISED = 4001;

const PHONE_DEFAULTS: Record<PhoneField, string> = {
  phoneId: 'NA',
  phoneName: 'NA',
  phoneModel: 'NA',
  phoneOSVersion: 'NA',
  appVersion: '1.0.0',
  appBuildNumber: '1',
};

const log = (text: string, ...details: unknown[]) =>
  console.log(`${new Date().toLocaleString()} --- ${text}`, ...details);

const nonce = () => String(Math.round(Math.random() * 1_000_000));

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    log('Not JSON');
    return null;
  }
}

/**
 * The client of the notification service: signs in, keeps a socket alive and takes numbered transmissions strictly in
 * order. One that has ended is never started again.
 */
export class WebSocketClient {
  private state: 'disconnected' | 'connecting' | 'connected' | 'terminated' = 'disconnected';
  private ws: WebSocket | null = null;
  private signature = '';
  /**
   * Stays true from the first READY on, across sockets, which is how a later READY is recognised.
   */
  private ready = false;
  /**
   * In milliseconds. The start and the opening of a socket set it too, not only frames.
   */
  private lastMessageReceived = 0;
  private lastConnecting = 0;
  /**
   * Number of the last transmission dealt with, which is also the one acknowledged. The first
   * READY tells where it begins.
   */
  private lastReceivedSeq = 0;
  private nextSendSeq = 1;
  private watchdog?: ReturnType<typeof setInterval>;
  private pingTimer?: ReturnType<typeof setInterval>;
  private readonly authUrl: string;
  private readonly wsUrl: string;

  constructor(private readonly options: SocketOptions) {
    const place = `${options.ssl ? 's' : ''}://${options.baseUrl}/connection`;
    this.authUrl = `http${place}/auth`;
    this.wsUrl = `ws${place}/ws`;
  }

  async start() {
    const accepted = await this.authenticate();
    // terminate may have been called during the sign-in. Without this check the watchdog and a
    // socket would start after the end.
    if (this.state === 'terminated') return;
    if (!accepted) return this.options.operation.onFailure?.('Auth failed');
    this.lastMessageReceived = Date.now();
    this.watchdog = setInterval(() => this.watch(), WATCH_EVERY);
    this.connect();
  }

  terminate(reason: EndReason) {
    if (this.state === 'terminated') return log('Terminated already');
    this.stopTimers();
    // Must come before dropSocket, after which send finds no socket.
    this.send({ type: 'TERMINATE' });
    this.dropSocket();
    // Set before the callback, so that a callback that calls terminate again gets no further than
    // the log.
    this.state = 'terminated';
    this.options.operation.onTerminated?.(reason);
  }

  sendMessage(payload: unknown) {
    const sent = this.send({ type: 'TRANSMISSION', seq: this.nextSendSeq, payload: [payload], timestamp: Date.now() });
    // A frame that didn't go out leaves its number to the next one, so the numbering has no gap.
    // Nothing is queued: false tells the caller that the payload is still theirs to send.
    if (sent) this.nextSendSeq += 1;
    return sent;
  }

  private async authenticate() {
    const { token, connectionId } = this.options;
    const headers = { 'x-session-token': token, connectionId, timestamp: String(Date.now()), nonce: nonce() };
    const controller = new AbortController();
    // Cleared only in the finally block, so the 15 seconds cover reading the body too. An abort
    // lands in the catch and counts as a failed sign-in.
    const timer = setTimeout(() => controller.abort(), AUTH_TIMEOUT);
    try {
      const reply = await fetch(this.authUrl, { method: 'POST', headers, signal: controller.signal });
      const { code, data } = await reply.json();
      this.signature = data;
      return code === 200;
    } catch (error) {
      log('Auth failed', error);
      return false;
    } finally {
      clearTimeout(timer);
    }
  }

  private address() {
    const phone = Object.entries(PHONE_DEFAULTS).map(
      ([field, unknown]) => `${field}=${encodeURIComponent(this.options.mobileInfo?.[field as PhoneField] || unknown)}`,
    );
    const attempt = `token=${this.signature}&clientId=${uuidV4()}&ts=${Date.now()}&nonce=${nonce()}`;
    return `${this.wsUrl}?${attempt}&${phone.join('&')}`;
  }

  private connect() {
    // Noted before the attempt, so that one that fails at once counts too. Such a failure leaves
    // the state at 'disconnected', and the next watch tries again.
    this.lastConnecting = Date.now();
    let ws: WebSocket;
    try {
      ws = new WebSocket(this.address());
    } catch {
      // The error would tell the address, and with it the signature.
      return log('No socket');
    }
    this.state = 'connecting';
    this.ws = ws;
    // Lets a handler run only while its own socket is the current one. Otherwise the late close
    // event of a dropped socket would mark its successor as disconnected.
    const whileCurrent =
      <E>(handle: (event: E) => void) =>
      (event: E) =>
        this.ws === ws ? handle(event) : log('Event of a replaced socket');
    ws.onopen = whileCurrent(() => {
      this.state = 'connected';
      this.lastMessageReceived = Date.now();
    });
    ws.onclose = whileCurrent(({ code }: CloseEvent) => {
      this.state = 'disconnected';
      if (code === UNAUTHORISED) this.terminate('AUTH_FAILED');
    });
    ws.onmessage = whileCurrent(({ data }: MessageEvent) => this.receive(parsed(data) as ServerFrame | null));
  }

  /**
   * Null, which parsed gives for text that isn't JSON, and unknown types match no case and change
   * nothing.
   */
  private receive(frame: ServerFrame | null) {
    switch (frame?.type) {
      case 'PONG':
        this.lastMessageReceived = Date.now();
        return;
      case 'READY': {
        // After a reconnection: what was sent meanwhile is lost, and only a new client's start fetches it.
        if (this.ready) return this.terminate('REFRESH');
        this.ready = true;
        this.lastReceivedSeq = frame.initAckSeq;
        this.lastMessageReceived = Date.now();
        const cycle = this.options.timeout?.heartbeatCycle || 10;
        this.pingTimer = setInterval(() => this.send({ type: 'PING' }), cycle * 1000);
        return this.options.operation.onReady?.(frame.connectTime);
      }
      case 'TRANSMISSION':
        this.lastMessageReceived = Date.now();
        return this.take(frame);
      case 'TERMINATE':
        return this.terminate('REFRESH');
      case 'BYE':
        return log('BYE');
    }
  }

  /**
   * Say the last number is 7. Seq 9 with pre 8 is passed over without an ACK, because 8 is
   * missing. Seq 8 with pre 7 is delivered, and ACK 8 goes out. If 8 comes once more, it isn't
   * delivered again, but ACK 8 is repeated.
   */
  private take({ seq, pre, payload }: Extract<ServerFrame, { type: 'TRANSMISSION' }>) {
    if (seq > this.lastReceivedSeq) {
      if (pre !== this.lastReceivedSeq) return;
      const list = parsed(payload);
      // What can't be read won't be readable the next time either, and must not hold up the rest.
      if (Array.isArray(list) && this.options.operation.onMessage?.(list) === false) return;
      this.lastReceivedSeq = seq;
    }
    this.send({ type: 'ACK', ackSeq: this.lastReceivedSeq });
  }

  private watch() {
    const { terminate, reconnect } = this.options.timeout ?? {};
    const silence = (Date.now() - this.lastMessageReceived) / 1000;
    // First of all: a service that refuses every socket at once is silent too.
    if (silence > (terminate || 300)) {
      this.stopTimers();
      this.dropSocket();
      this.state = 'disconnected';
      return this.options.operation.onTerminated?.('TIMEOUT');
    }
    // A new attempt doesn't end the silence until its socket opens. Without the second condition,
    // a watch could tear down a socket that has only just begun to connect.
    const isStale = silence > (reconnect || 60) && Date.now() - this.lastConnecting >= WATCH_EVERY;
    // A closed socket is replaced at the next watch, however short the silence.
    if (this.state !== 'disconnected' && !isStale) return;
    this.dropSocket();
    this.state = 'disconnected';
    this.connect();
  }

  private send(frame: { type: string } & Record<string, unknown>) {
    if (!this.ws || this.ws.readyState !== WebSocket.OPEN) return false;
    try {
      this.ws.send(JSON.stringify(frame));
      return true;
    } catch (error) {
      log(`${frame.type} not sent`, error);
      return false;
    }
  }

  private dropSocket() {
    const { ws } = this;
    // Cleared before closing, so that whileCurrent already ignores whatever the old socket still
    // reports.
    this.ws = null;
    try {
      if (ws && ws.readyState <= WebSocket.OPEN) ws.close();
    } catch (error) {
      log('Socket not closed', error);
    }
  }

  private stopTimers() {
    clearInterval(this.watchdog);
    clearInterval(this.pingTimer);
  }
}
