import { Image, type ImageSourcePropType, Keyboard, StyleSheet, View } from 'react-native';
import findDeviceId from '#/assets/images/new_bp_work_flow/findDeviceId.png';
import wl4FindDeviceId from '#/assets/images/new_bp_work_flow/wl4FindDeviceId.jpg';
import { t } from '#/i18n/translator';
import { PillButton } from '../buttons/PillButton';
import { CustomTextInput } from '../inputs/CustomTextInput';
import { ScrollView } from '../ScrollView';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { isDeviceId } from './deviceId';

const WHERE_THE_ID_IS: { [model: string]: ImageSourcePropType | undefined } = {
  RD6: findDeviceId,
  QC6: wl4FindDeviceId,
  WL4: wl4FindDeviceId,
  WL6: wl4FindDeviceId,
};

interface DeviceIdEntryProps {
  deviceModel?: string;
  /** Hexadecimal digits, at most 12. */
  value: string;
  onChange: (value: string) => void;
  onInvalid: () => void;
  onAdd: () => void;
}

/** The device ID typed by hand. */
export function DeviceIdEntry({ deviceModel, value, onChange, onInvalid, onAdd }: DeviceIdEntryProps) {
  const { f18 } = useFontStyle();
  const picture = WHERE_THE_ID_IS[deviceModel ?? ''];
  const endTyping = () => {
    Keyboard.dismiss();
    if (!isDeviceId(value)) onInvalid();
  };
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
      <Text style={[styles.title, f18]}>{t('Please enter your device ID below')}</Text>
      <CustomTextInput
        value={value}
        // The digits are cut here, not by the field: pasted separators would take their places.
        onChangeText={(text) => onChange(text.replace(/[^\da-f]/gi, '').slice(0, 12))}
        onSubmitEditing={endTyping}
        placeholder={t('Tap to enter Device ID')}
        placeholderTextColor="#8A9096"
        autoCapitalize="characters"
        autoCorrect={false}
        returnKeyType="done"
        containerStyle={[styles.field, { height: f18.lineHeight + 28 }]}
        inputStyle={[styles.input, f18]}
      />
      <View style={styles.help}>
        <Text style={[styles.question, f18]}>{t('What is device ID?')}</Text>
        <Text style={[styles.answer, f18]}>{t('12-digits number located on the bottom of device')}</Text>
        {picture && <Image source={picture} resizeMode="contain" style={styles.picture} />}
      </View>
      {isDeviceId(value) && <PillButton once={false} label={t('Add Device')} onPress={onAdd} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 20 },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  field: { marginVertical: 20, borderRadius: 6 },
  input: { textAlign: 'center', color: Colors.text },
  help: { marginBottom: 20, padding: 20, borderRadius: 12, backgroundColor: Colors.background },
  picture: { width: '100%', height: 'auto', aspectRatio: 1.25, marginTop: 12 },
  question: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  answer: { color: Colors.bodyText, textAlign: 'center' },
});
