import { NavigationRouteContext } from '@react-navigation/native';
import { Children, use, useLayoutEffect, useRef } from 'react';
import {
  type AccessibilityRole,
  type GestureResponderEvent,
  Pressable as PlatformPressable,
  Text as PlatformText,
  TextInput as PlatformTextInput,
  TouchableOpacity as PlatformTouchable,
  type PressableProps,
  type TextInputProps,
  type TextProps,
  type TouchableOpacityProps,
} from 'react-native';
import { plainDigits } from '#/lib/utilities';
import { isAndroid, isBrowser } from '#/platform/os';
import { offerHeading } from '#/platform/screenReader';
import { useTapGuard } from './buttons/tapGuard';
import { HeadingPlace } from './dialogs/dialogContexts';
import { useUrgent } from './Urgent';

export const FONT_FAMILY = 'NotoSans-Regular';
const font = { fontFamily: FONT_FAMILY };

/** Every field marks its focus itself, in place of the browser's frame. Android's padding would cut large figures. */
const field = isBrowser() ? { ...font, outlineStyle: 'none' as 'solid' } : { ...font, padding: 0 };

type KeyEvent = GestureResponderEvent & { key: string; repeat: boolean };
type Role = TextProps['role'];

/** Browsers press by key only what they take for a button. */
function pressByKey(keys: string[] | undefined, onPress?: (event: GestureResponderEvent) => void) {
  if (!isBrowser() || !keys || !onPress) return undefined;
  const onKeyDownCapture = (event: KeyEvent) => {
    if (!keys.includes(event.key) || event.target !== event.currentTarget) return;
    event.preventDefault();
    if (!event.repeat) onPress(event);
  };
  return { onKeyDownCapture };
}

const KEYS: { [R in NonNullable<Role>]?: string[] } = {
  link: ['Enter'],
  checkbox: [' '],
  radio: [' '],
  switch: [' '],
  tab: [' '],
};

function PressableText(props: TextProps) {
  const onPress = useTapGuard(props.onPress);
  return <PlatformText {...props} {...pressByKey(props.role && KEYS[props.role], onPress)} onPress={onPress} />;
}

const wordsOf = ({ children }: TextProps) => Children.toArray(children).join('');

function Alert(props: TextProps) {
  useUrgent(wordsOf(props));
  return <PlatformText {...props} />;
}

/** The first heading of a dialogue or a page is where screen readers begin. It names the dialogue, too. */
function Heading(props: TextProps) {
  const place = use(HeadingPlace);
  const page = use(NavigationRouteContext)?.key;
  const element = useRef<PlatformText>(null);
  const words = wordsOf(props);
  useLayoutEffect(() => {
    if (!place) return page ? offerHeading(page, element.current) : undefined;
    const heading = { element: element.current, words };
    place((first) => first ?? heading);
    return () => place((first) => (first === heading ? undefined : first));
  }, [place, page, words]);
  return <PlatformText ref={element} {...props} />;
}

function kindOf({ onPress, role }: TextProps) {
  if (onPress) return PressableText;
  if (role === 'alert' || role === 'status') return Alert;
  return role === 'heading' ? Heading : PlatformText;
}

/** All texts of the app: their size follows the app's own setting, not the phone's. */
export function Text({ style, ...props }: TextProps) {
  const Kind = kindOf(props);
  return <Kind allowFontScaling={false} {...props} style={[font, style]} />;
}

const NUMBER_PADS: TextInputProps['keyboardType'][] = ['number-pad', 'numeric', 'phone-pad'];

type TextInputWithRef = TextInputProps & { ref?: React.Ref<PlatformTextInput> };

/** A `value` goes before a `defaultValue`; browsers complain about both. There the placeholder is its name, too. */
export const TextInput = ({ style, defaultValue, onChangeText, ...props }: TextInputWithRef) => (
  <PlatformTextInput
    allowFontScaling={false}
    aria-label={isBrowser() ? props.placeholder : undefined}
    {...props}
    onChangeText={NUMBER_PADS.includes(props.keyboardType) ? (text) => onChangeText?.(plainDigits(text)) : onChangeText}
    defaultValue={props.value === undefined ? defaultValue : undefined}
    style={[field, style]}
  />
);

/** A surface that takes taps and shows nothing of them, such as a backdrop. The Tab key passes it by. */
export function Pressable(props: PressableProps) {
  const onPress = useTapGuard(props.onPress ?? undefined);
  // Android takes a click by a screen reader only from what the Tab key reaches.
  const isPassedBy = isBrowser() || props.accessible === false;
  return <PlatformPressable tabIndex={isPassedBy ? -1 : undefined} {...props} onPress={onPress} />;
}

/** To a phone a button may be selected; to a browser it is pressed. */
const roleInBrowser = (role: Role, selected?: boolean) =>
  role === 'button' ? { role, 'aria-selected': undefined, 'aria-pressed': selected } : { role };

export interface TouchableProps extends TouchableOpacityProps {
  /** Drops the second half of a double tap on this very control, too. */
  once?: boolean;
}

/** All that can be pressed. The phone's touchable passes a `role` on under its older name only. */
export function TouchableOpacity({ role, once, ...props }: TouchableProps) {
  const onPress = useTapGuard(props.onPress, once);
  return (
    <PlatformTouchable
      activeOpacity={0.5}
      {...props}
      // Android would go on saying "busy" in place of the control's own words, once it has been so.
      aria-busy={isAndroid() ? undefined : props['aria-busy']}
      {...(isBrowser()
        ? roleInBrowser(role, props['aria-selected'])
        : role && { accessibilityRole: role as AccessibilityRole })}
      {...pressByKey(role && KEYS[role], props.disabled ? undefined : onPress)}
      onPress={onPress}
    />
  );
}
