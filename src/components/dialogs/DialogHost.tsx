import { type ReactNode, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { onEscapeKey } from '#/platform/browserWindow';
import { isAndroid, isBrowser } from '#/platform/os';
import { onHardwareBack } from '#/platform/phone';
import { isLedInto, leadInto, wayBackFrom } from '#/platform/screenReader';
import { type DialogHeading, HeadingPlace, IsDialogShown } from './dialogContexts';
import { DIALOG_MOTION, type Dialog, openDialogs, watchDialogs } from './dialogStore';
import { useRoomForKeyboard } from './useRoomForKeyboard';

/** Draws all dialogues of the app over its pages. Whatever lies below the top one is there for the eyes only. */
export function DialogHost({ children }: { children: ReactNode }) {
  const { width, height } = useWindowDimensions();
  const dialogs = useSyncExternalStore(watchDialogs, openDialogs);
  const top = dialogs.findLastIndex(({ state }) => state === 'shown');
  const { room, onLayout } = useRoomForKeyboard();
  const window = { frame: { x: 0, y: 0, width, height }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
  return (
    <View onLayout={onLayout} style={styles.window}>
      {/* Not collapsed, or Android would lift the raised cards of a page over the dialogues. */}
      <View
        collapsable={false}
        aria-hidden={top >= 0 || undefined}
        // On an iPhone each form makes its own room, with a `KeyboardSpacer`.
        style={[styles.window, isAndroid() && room > 0 && { marginBottom: room }]}
      >
        {children}
      </View>
      {dialogs.length > 0 && (
        <SafeAreaProvider
          initialMetrics={initialWindowMetrics ?? window}
          style={[styles.over, room > 0 && { bottom: room }]}
        >
          {dialogs.map((dialog, index) => (
            <Layer key={dialog.id} dialog={dialog} isOnTop={index === top} isCovered={index < top} />
          ))}
        </SafeAreaProvider>
      )}
    </View>
  );
}

interface LayerProps {
  dialog: Dialog;
  isOnTop: boolean;
  isCovered: boolean;
}

function Layer({ dialog, isOnTop, isCovered }: LayerProps) {
  const { content, state, animation, goBack, leave } = dialog;
  const { height } = useWindowDimensions();
  const [heading, setHeading] = useState<DialogHeading>();
  const [isAtRest, setAtRest] = useState(animation === 'none');
  const [presence] = useState(() => new Animated.Value(animation === 'none' ? 1 : 0));
  const view = useRef<View>(null);
  const isShown = state === 'shown';

  useEffect(() => {
    if (animation === 'none' || state === 'behind') return;
    const toValue = isShown ? 1 : 0;
    const motion = Animated.timing(presence, { toValue, duration: DIALOG_MOTION, useNativeDriver: !isBrowser() });
    motion.start();
    // A phone that is busy, or a hidden tab, may never tell of the motion's end.
    const timer = setTimeout(() => {
      presence.setValue(toValue);
      setAtRest(isShown);
    }, DIALOG_MOTION);
    return () => {
      clearTimeout(timer);
      motion.stop();
    };
  }, [animation, isShown, presence, state]);

  const pressBack = useEffectEvent(() => {
    goBack();
    return true;
  });
  useEffect(() => (isOnTop ? onHardwareBack(() => pressBack(), 'dialog') : undefined), [isOnTop]);
  const pressEscape = useEffectEvent(() => leave());
  useEffect(() => (isOnTop ? onEscapeKey(() => pressEscape()) : undefined), [isOnTop]);

  // Back to where the dialogue was opened, however often it was covered or changed its content in between.
  const isLeaving = state === 'leaving';
  useEffect(() => (isLeaving ? undefined : wayBackFrom(view.current)), [isLeaving]);

  // Null until screen readers have begun, undefined where there was no heading.
  const begun = useRef<DialogHeading | null | undefined>(null);
  useEffect(() => {
    // The way back from a page leads past it.
    if (state === 'behind') begun.current = null;
    if (!isOnTop || !isAtRest) return;
    // The way back from another dialogue has led to what opened that one.
    if (heading === begun.current && isLedInto(view.current)) return;
    begun.current = heading;
    leadInto(view.current, heading?.element);
  }, [state, isOnTop, isAtRest, heading]);

  const slide = { transform: [{ translateY: Animated.multiply(Animated.subtract(1, presence), height) }] };
  return (
    <Animated.View
      ref={view}
      collapsable={false}
      // Named once it has come to rest.
      role={isAtRest && isShown ? 'dialog' : undefined}
      // Of two that say so, a phone would hide both.
      aria-modal={isOnTop}
      aria-busy={state !== 'behind' && isShown !== isAtRest}
      aria-hidden={isCovered || isLeaving || undefined}
      aria-label={heading?.words}
      testID={dialog.testID}
      pointerEvents={isLeaving ? 'none' : 'auto'}
      style={[
        StyleSheet.absoluteFill,
        state === 'behind' && styles.behind,
        // Never dropped: an iPhone keeps the value that a view had then.
        animation === 'slide' ? slide : { opacity: presence },
      ]}
    >
      <HeadingPlace value={setHeading}>
        <IsDialogShown value={isShown}>{content}</IsDialogShown>
      </HeadingPlace>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  over: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  behind: { display: 'none' },
});
