type Handler = () => boolean;

/** Dialogues are asked before pages, the last one first; an answer of true ends the press. */
export function createBackLine() {
  const handlers: Record<'page' | 'dialog', Handler[]> = { page: [], dialog: [] };
  return {
    add(handler: Handler, layer: keyof typeof handlers = 'page') {
      handlers[layer].push(handler);
      return () => {
        handlers[layer] = handlers[layer].filter((other) => other !== handler);
      };
    },
    press: () => [...handlers.page, ...handlers.dialog].reverse().some((handler) => handler()),
  };
}

export type BackLayer = 'page' | 'dialog';
