import type { AccessibilityActionEvent } from 'react-native';

/** What lets a phone's screen reader move a control step by step. VoiceOver moves no `slider`. */
export const adjustable = (stepBy: (steps: number) => void) => ({
  accessible: true,
  accessibilityRole: 'adjustable' as const,
  accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
  onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
    stepBy(nativeEvent.actionName === 'increment' ? 1 : -1),
});
