import { type RefObject, useEffect, useEffectEvent } from 'react';
import type { ScrollView, View } from 'react-native';
import type { SidewaysSteering } from './mouseAndKeys';

/** In points. A mouse that moves less has clicked. */
const DRAG = 6;
/** Milliseconds in which a dropped list has glided to its place. */
const GLIDE = 600;

const STEPS: Record<string, 1 | -1 | undefined> = { ArrowRight: 1, ArrowLeft: -1 };

const isField = (target: EventTarget | null) => Boolean((target as Element).closest('input, textarea, [role=slider]'));

function steer(list: HTMLElement, steering: () => SidewaysSteering) {
  const listening = new AbortController();
  const { signal } = listening;
  let grip: { x: number; scrollLeft: number } | null = null;
  let dragged = false;
  let gliding: ReturnType<typeof setTimeout>;

  const press = (event: PointerEvent) => {
    dragged = false;
    if (event.pointerType !== 'mouse' || event.button !== 0 || isField(event.target)) return;
    grip = { x: event.clientX, scrollLeft: list.scrollLeft };
  };
  const move = ({ clientX }: PointerEvent) => {
    if (!grip || (!dragged && Math.abs(clientX - grip.x) < DRAG)) return;
    if (!dragged) steering().onDrag();
    dragged = true;
    clearTimeout(gliding);
    Object.assign(list.style, { scrollSnapType: 'none', userSelect: 'none' });
    getSelection()?.removeAllRanges();
    list.scrollLeft = grip.scrollLeft - (clientX - grip.x);
  };
  const drop = ({ clientX }: PointerEvent) => {
    if (grip && dragged) {
      steering().onDrop(clientX - grip.x);
      gliding = setTimeout(() => Object.assign(list.style, { scrollSnapType: '', userSelect: '' }), GLIDE);
      // The click that ends a drag comes before any timer.
      setTimeout(() => {
        dragged = false;
      });
    }
    grip = null;
  };
  const step = (event: KeyboardEvent) => {
    const by = STEPS[event.key];
    if (!by || event.altKey || isField(event.target)) return;
    event.preventDefault();
    steering().onStep(by);
  };

  list.addEventListener('pointerdown', press, { signal });
  window.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', drop, { signal });
  list.addEventListener('click', (event) => dragged && event.stopPropagation(), { signal, capture: true });
  list.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  list.addEventListener('keydown', step, { signal });
  return () => listening.abort();
}

export function useMouseAndKeys(list: RefObject<ScrollView | null>, steering: SidewaysSteering) {
  const latest = useEffectEvent(() => steering);
  useEffect(() => steer(list.current!.getScrollableNode(), () => latest()), [list]);
}

export function useWheelZoom(area: RefObject<View | null>, onZoom: (factor: number) => void) {
  const zoom = useEffectEvent(onZoom);
  useEffect(() => {
    const element = area.current as unknown as HTMLElement;
    const turn = (event: WheelEvent) => {
      event.preventDefault();
      zoom(Math.exp(-event.deltaY / (event.ctrlKey ? 100 : 400)));
    };
    element.addEventListener('wheel', turn, { passive: false });
    return () => element.removeEventListener('wheel', turn);
  }, [area]);
}

export const leavesFocus = { onMouseDown: (event: Event) => event.preventDefault() };
