import type { EndReason, SocketOptions } from '../notificationSocket';

/** Every client that was started, the latest last. */
export const socketClients: WebSocketClient[] = [];

/** Opens nothing and keeps no timer: a test speaks for the service through `options.operation`. */
export class WebSocketClient {
  endedBy?: EndReason;

  constructor(readonly options: SocketOptions) {}

  async start() {
    socketClients.push(this);
  }

  terminate(reason: EndReason) {
    if (this.endedBy) return;
    this.endedBy = reason;
    this.options.operation.onTerminated?.(reason);
  }
}
