/*
 * Gives a phone its chat socket: the phone trades its session token for a signature over HTTP,
 * then opens the socket with that signature. An accepted socket becomes a Connection, and a
 * listener on the patient's conversation turns each item it is told of into a numbered
 * transmission. Transmissions stay in the connection's list and go out again at intervals until
 * the phone acknowledges them. The moves act on the patient's open sockets to imitate lost,
 * repeated or refused traffic.
 */
import { type Domain, Refused, refusal, type Services, type Socket, success } from '../../domain.ts';
import { keptFor, type Patient, perPatient } from '../../patients.ts';
import { conversationOf, nextTimetoken, noticeOf } from './conversation.ts';
import type { Item } from './items.ts';

const UNAUTHORISED = 4001;
const RESEND_AFTER = 2000;

interface Transmission {
  type: 'TRANSMISSION';
  seq: number;
  /**
   * The seq of the transmission before this one, 0 for the first.
   */
  pre: number;
  payload: string;
}

/** One phone's socket. What the phone doesn't acknowledge is sent again. */
class Connection {
  /** It hears and says nothing, but stays open. */
  silent = false;
  /** The next transmission is lost on its first way. */
  skipsNext = false;
  /**
   * The highest seq that the phone has confirmed. As seq counts from 1, this is also the index in
   * sent of the first open transmission: after ACK 2, slice(2) starts at seq 3.
   */
  acknowledged = 0;
  private readonly sent: Transmission[] = [];
  private resending?: ReturnType<typeof setTimeout>;

  constructor(readonly socket: Socket) {
    socket.onMessage((text) => this.hear(text));
    socket.onClose(() => clearTimeout(this.resending));
    this.say({ type: 'READY', initAckSeq: 0, connectTime: Date.now() });
  }

  say(frame: object) {
    if (!this.silent) this.socket.send(JSON.stringify(frame));
  }

  transmit(envelopes: object[]) {
    const pre = this.sent.length;
    // Each envelope becomes a text and the array of texts becomes one more, so a reader has to
    // parse twice to reach an envelope.
    const payload = JSON.stringify(envelopes.map((envelope) => JSON.stringify(envelope)));
    this.sent.push({ type: 'TRANSMISSION', seq: pre + 1, pre, payload });
    // A skipped transmission is already in sent, so the timer still brings it after RESEND_AFTER.
    if (!this.skipsNext) this.say(this.sent[pre]);
    this.skipsNext = false;
    this.resendLater();
  }

  repeatAll() {
    for (const transmission of this.sent) this.say(transmission);
  }

  private resendLater() {
    // One timer serves all open transmissions: ??= leaves a running one alone. The callback must
    // first set the field to undefined, or its own call to resendLater would start nothing.
    this.resending ??= setTimeout(() => {
      this.resending = undefined;
      const open = this.sent.slice(this.acknowledged);
      for (const transmission of open) this.say(transmission);
      if (open.length > 0) this.resendLater();
    }, RESEND_AFTER);
  }

  private hear(text: string) {
    if (this.silent) return;
    let frame: { type?: string; ackSeq?: number } | null = null;
    try {
      frame = JSON.parse(text);
    } catch {
      this.socket.close();
    }
    if (frame?.type === 'PING') this.say({ type: 'PONG' });
    // A late ACK can't move the mark back: after ACK 5, ACK 3 leaves it at 5.
    if (frame?.type === 'ACK') this.acknowledged = Math.max(this.acknowledged, Number(frame.ackSeq));
    if (frame?.type === 'TERMINATE') this.say({ type: 'BYE' });
  }
}

/** The patient's open sockets, the latest last. */
export const connectionsOf = perPatient(() => new Set<Connection>());

/** The session that each signature was given to. */
const signatures = keptFor((_services: Services) => new Map<string, string>());

function accept(socket: Socket, request: Request, services: Services) {
  const signature = new URL(request.url).searchParams.get('token') ?? '';
  // The signature leads to the session token, not to a patient, so the session is looked up again
  // when the socket opens.
  const patient = services.patientWith(signatures(services).get(signature));
  if (!patient) return socket.close(UNAUTHORISED);
  const connection = new Connection(socket);
  // Kept in a constant because the listener set can only drop the very function that was added.
  const tell = (item: Item) =>
    connection.transmit([
      {
        build_version: { ios: 0, android: 0 },
        payload: JSON.stringify(noticeOf(patient, item)),
        timetoken: nextTimetoken(patient),
      },
    ]);
  connectionsOf(patient).add(connection);
  conversationOf(patient).listeners.add(tell);
  socket.onClose(() => {
    connectionsOf(patient).delete(connection);
    conversationOf(patient).listeners.delete(tell);
  });
}

const socketMove = (name: string, label: string, act: (connection: Connection) => void) => ({
  name: `socket-${name}`,
  label,
  run({ patient }: { patient: Patient }) {
    if (connectionsOf(patient).size === 0) throw new Refused('No phone has a socket open');
    // A Set may lose members while forEach walks it, so a move that closes sockets still reaches
    // the others.
    connectionsOf(patient).forEach(act);
  },
});

/** The product's own notification service. */
export const socketService: Domain = {
  site(app, services) {
    app.post('/connection/auth', (context) => {
      const token = context.req.header('x-session-token') ?? '';
      if (!services.patientWith(token)) return refusal(context, 401, 'No session');
      const signature = crypto.randomUUID();
      signatures(services).set(signature, token);
      return success(context, signature);
    });
  },

  sockets: { '/connection/ws': accept },

  moves: {
    "The chat's socket": [
      socketMove('repeat', 'Repeat all transmissions', (connection) => connection.repeatAll()),
      socketMove('skip', 'Lose the next transmission', (connection) => Object.assign(connection, { skipsNext: true })),
      socketMove('silence', 'Fall silent', (connection) => Object.assign(connection, { silent: true })),
      socketMove('refuse', 'Close with 4001', (connection) => connection.socket.close(UNAUTHORISED)),
      socketMove('terminate', 'Terminate', (connection) => connection.say({ type: 'TERMINATE' })),
    ],
  },
};
