import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isAndroid } from '#/platform/os';
import { checkPermission } from '#/platform/permissions';
import { useLeadingEdge } from '../buttons/useLeadingEdge';

/** Says yes at most once in `gap` milliseconds. */
export function useThrottle(gap: number): () => boolean {
  const lastYes = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    const now = performance.now();
    if (now - lastYes.current < gap) return false;
    lastYes.current = now;
    return true;
  };
}

/**
 * Whether the camera may show. Only Android has to check: the page before has asked for the permission there, and
 * without it this one goes back.
 */
export function usePreview(navigation: { goBack(): void }): boolean {
  const [preview, setPreview] = useState(!isAndroid());
  const leave = useEffectEvent(() => navigation.goBack());

  useEffect(() => {
    if (!isAndroid()) return;
    let open = true;
    const decide = (granted: boolean) => {
      if (!open) return;
      if (granted) setPreview(true);
      else leave();
    };
    checkPermission('camera').then(
      (answer) => decide(answer === 'granted'),
      () => decide(false),
    );
    return () => {
      open = false;
    };
  }, []);

  return preview;
}

export interface VideoHandBack {
  /** The video visit's own camera was switched off for scanning. */
  isMyVideoMutedByScanQR?: boolean;
  /** Switches it back on. */
  switchVideo?: () => void;
}

/** Gives the camera back to a running video visit: when the screen closes, or earlier by the returned function. */
export function useVideoHandBack({ isMyVideoMutedByScanQR, switchVideo }: VideoHandBack): () => void {
  const isFirst = useLeadingEdge(1000);
  const handBack = () => {
    if (!isMyVideoMutedByScanQR || !switchVideo || !isFirst()) return;
    setTimeout(switchVideo, isAndroid() ? 300 : 50);
  };
  const close = useEffectEvent(handBack);
  useEffect(() => () => close(), []);
  return handBack;
}
