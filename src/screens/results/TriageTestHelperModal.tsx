import { useState } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { Icon } from '#/components/icons/Icon';
import { Text, TextInput, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { clearValue, setValue, toggleArrhythmia } from '#/features/results/mockSlice';
import { t } from '#/i18n/translator';
import { INT_VALUE } from '#/lib/utilities';
import { useAppDispatch, useAppState } from '#/store/useStore';

const FIELDS = [
  { name: 'systolic', label: 'SYS' },
  { name: 'diastolic', label: 'DIA' },
] as const;

const isPlausible = (value: number) => value >= 30 && value <= 300;

/** For testers: sets what the next blood pressure measurement finds, so that triage can be walked through. */
export function TriageTestHelperModal() {
  const dispatch = useAppDispatch();
  const { isTesting, arrhythmia } = useAppState((state) => state.mock);
  const [shown, setShown] = useState(false);
  const [typed, setTyped] = useState({ systolic: '', diastolic: '' });
  const [refused, setRefused] = useState(false);
  if (!isTesting) return null;

  const finish = () => {
    if (!typed.systolic || !typed.diastolic) return;
    const systolic = Number(typed.systolic);
    const diastolic = Number(typed.diastolic);
    if (!isPlausible(systolic) || !isPlausible(diastolic)) {
      setRefused(true);
      return;
    }
    setShown(false);
    dispatch(setValue(systolic, diastolic));
  };
  const clear = () => {
    dispatch(clearValue());
    setShown(false);
  };

  return (
    <>
      <TouchableOpacity
        role="button"
        onPress={() => setShown(true)}
        style={styles.opener}
        {...testTag('HOME_CHAT', 'Triage Test Helper')}
      >
        <Text style={styles.white}>Triage Test Helper</Text>
      </TouchableOpacity>
      <DimmedModal visible={shown}>
        {refused ? (
          <MessageModalBody
            title={t('Result Out of Range')}
            description={t('Valid blood sugar reminder')}
            onPress={() => setRefused(false)}
          />
        ) : (
          <View style={styles.card}>
            <Text role="heading" style={styles.text}>
              *Just for test the HTN Triage feature, you can set the SYS and DIA value here to assign as the measurement
              result
            </Text>
            {FIELDS.map(({ name, label }) => (
              <View key={name} style={styles.row}>
                <Text style={styles.label}>{`${label} (mmHg)`}</Text>
                <TextInput
                  keyboardType="number-pad"
                  aria-label={label}
                  value={typed[name]}
                  onChangeText={(text) => setTyped({ ...typed, [name]: INT_VALUE(text) })}
                  style={styles.field}
                />
              </View>
            ))}
            <TouchableOpacity
              role="checkbox"
              aria-checked={arrhythmia}
              onPress={() => dispatch(toggleArrhythmia())}
              style={styles.row}
            >
              <Text style={styles.label}>Arrhythmia</Text>
              <Icon
                name={arrhythmia ? 'checkbox-marked' : 'checkbox-blank-outline'}
                size={28}
                color={Colors.mainColor}
              />
            </TouchableOpacity>
            <TouchableOpacity role="button" onPress={finish} style={styles.done}>
              <Text style={styles.white}>DONE</Text>
            </TouchableOpacity>
            <TouchableOpacity role="button" hitSlop={8} onPress={clear}>
              <Text style={styles.clear}>CLEAR</Text>
            </TouchableOpacity>
          </View>
        )}
      </DimmedModal>
    </>
  );
}

const styles = StyleSheet.create({
  opener: {
    alignSelf: 'flex-end',
    justifyContent: 'center',
    height: 50,
    paddingHorizontal: 20,
    borderRadius: 25,
    backgroundColor: '#F00',
  },
  white: { color: 'white', fontSize: 16, fontWeight: 'bold' },
  card: {
    alignItems: 'center',
    gap: 16,
    width: Dimensions.get('window').width - 30,
    padding: 20,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  text: { color: Colors.secondaryText, fontSize: 16, lineHeight: 22 },
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
  },
  label: { color: Colors.text, fontSize: 18, fontWeight: 'bold' },
  field: {
    width: 110,
    height: 48,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: '#A9CBEF',
    fontSize: 22,
    textAlign: 'center',
  },
  done: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 200,
    height: 50,
    borderRadius: 25,
    backgroundColor: Colors.mainColor,
  },
  clear: { color: Colors.mainColor, fontSize: 16, textDecorationLine: 'underline' },
});
