import {
  type AccessibilityRole,
  Text as PlatformText,
  TextInput as PlatformTextInput,
  TouchableOpacity as PlatformTouchable,
  type TextInputProps,
  type TextProps,
  type TouchableOpacityProps,
} from 'react-native';
import { isBrowser } from '#/platform/os';

export const FONT_FAMILY = 'NotoSans-Regular';
const font = { fontFamily: FONT_FAMILY };

/** Every field marks its focus itself, in place of the browser's frame. */
const field = isBrowser() ? { ...font, outlineStyle: 'none' as 'solid' } : font;

/** All texts of the app: their size follows the app's own setting, not the phone's. */
export const Text = ({ style, ...props }: TextProps) => (
  <PlatformText allowFontScaling={false} {...props} style={[font, style]} />
);

type TextInputWithRef = TextInputProps & { ref?: React.Ref<PlatformTextInput> };

/** A `value` goes before a `defaultValue`; browsers complain about both. */
export const TextInput = ({ style, defaultValue, ...props }: TextInputWithRef) => (
  <PlatformTextInput
    allowFontScaling={false}
    {...props}
    defaultValue={props.value === undefined ? defaultValue : undefined}
    style={[field, style]}
  />
);

/** The phone's touchable passes a `role` on under its older name only. */
export const TouchableOpacity = ({ role, ...props }: TouchableOpacityProps) => (
  <PlatformTouchable
    activeOpacity={0.5}
    {...(isBrowser() ? { role } : { accessibilityRole: role as AccessibilityRole })}
    {...props}
  />
);
