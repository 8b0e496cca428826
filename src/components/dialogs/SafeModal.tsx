import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { type Context, createElement, type ReactNode, use, useId, useLayoutEffect, useState } from 'react';
import type { ModalProps } from 'react-native';
import { madeContexts } from '#/lib/carriedContext';
import { drawDialog, removeDialog } from './dialogStore';
import { usePageInFront } from './usePageInFront';

interface SafeModalProps extends Omit<ModalProps, 'onRequestClose'> {
  /** Android's back key, a browser's Back button and Escape. */
  onRequestClose?: () => void;
  /** Where Escape does something else than going back. */
  onEscape?: () => void;
  /** Stays above all dialogues. */
  isAlert?: boolean;
  /** For what an answer brings. Over a message, or a reading's questions, it would pass for theirs, or close them. */
  waitsForPage?: boolean;
}

const ignore = () => {};

/** The page's contexts, for content that is drawn elsewhere. */
function useCarried(): (content: ReactNode) => ReactNode {
  // The compiler doesn't see that `use` is called in a loop, and would read the contexts only once.
  'use no memo';
  // Those of a page that is loaded later would draw the content anew, and what was entered there would be lost.
  const [contexts] = useState(
    () => [...madeContexts(), NavigationContext, NavigationRouteContext] as Context<unknown>[],
  );
  const values = contexts.map((context) => use(context));
  return (content) =>
    contexts.reduce((inner, context, index) => createElement(context, { value: values[index] }, inner), content);
}

/**
 * A dialogue, sheet or film over the whole window. The app's `DialogHost` draws it as plain views, since a phone's own
 * modals hang when two of them meet. A page that opens over its own takes its place until the patient comes back.
 *
 * Its first heading names it: one that shows no title has a `SpokenTitle`.
 */
export function SafeModal({
  visible = true,
  children,
  onRequestClose,
  onEscape,
  isAlert = false,
  waitsForPage = false,
  ...props
}: SafeModalProps) {
  const id = useId();
  const isInFront = usePageInFront();
  const carried = useCarried();
  // One that comes up while its page is covered shows over the pages that cover it, unless it waits.
  const [shown, setShown] = useState({ visible: false, overOthers: false });
  if (visible !== shown.visible) setShown({ visible, overOthers: !isInFront && !waitsForPage });

  // Its content may have changed with each drawing.
  useLayoutEffect(() => {
    const state = isInFront || shown.overOthers ? 'shown' : 'behind';
    drawDialog(id, visible ? state : 'hidden', {
      content: carried(children),
      isAlert,
      animation: props.animationType ?? 'none',
      testID: props.testID,
      goBack: onRequestClose ?? ignore,
      leave: onEscape ?? onRequestClose ?? ignore,
    });
  });
  useLayoutEffect(() => () => removeDialog(id), [id]);

  return null;
}
