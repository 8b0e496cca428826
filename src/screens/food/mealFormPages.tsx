import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Icon } from '#/components/icons/Icon';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { useInput } from '#/components/inputs/useInput';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { CameraPage } from '#/components/media/CameraPage';
import { Text, TextInput, TouchableOpacity } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsSqueezed } from '#/components/theme/useIsSqueezed';
import { newPhotoSaved } from '#/features/chat/photoSlice';
import * as form from '#/features/food/foodEntryFormSlice';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { FoodPhotoView } from './FoodPhotoView';
import { MEALS } from './mealParts';

export function TakeFoodPhotoPage({ navigation }: ScreenProps<'TakeFoodPhoto'>) {
  const dispatch = useAppDispatch();
  return <CameraPage subject="meal" navigation={navigation} onPhoto={(photo) => dispatch(newPhotoSaved(photo))} />;
}

function MealChoices() {
  const dispatch = useAppDispatch();
  const { width } = useWindowDimensions();
  const mealType = useAppState((state) => state.foodEntryForm.mealType.toLowerCase());
  const labels = MEALS.map(({ label }) => t(label));
  const font = fitText(labels, useFontStyle().f16, (width - 40) / MEALS.length);
  const size = width > 250 ? 63 : (width - 10) / 3;
  return (
    <View role="radiogroup" aria-label={t('Meal')} style={styles.meals}>
      {MEALS.map(({ value, icon }, index) => {
        const isChosen = value === mealType;
        return (
          <TouchableOpacity
            key={value}
            role="radio"
            aria-checked={isChosen}
            onPress={() => dispatch(form.setMealType(value))}
            style={styles.meal}
          >
            <View style={[styles.circle, { width: size, height: size }, isChosen && styles.chosenCircle]}>
              <Icon name={icon} size={Math.ceil(size / 2)} color={isChosen ? 'white' : Colors.secondaryText} />
            </View>
            <Text style={[font, { color: isChosen ? Colors.mainColor : Colors.secondaryText }]}>{labels[index]}</Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}

interface MealFormProps {
  /** Already translated. */
  saveLabel: string;
  saveEvent: string;
  onSave: () => void;
  footnote?: ReactNode;
}

/** Meal and note of the entry in the form, under its picture. */
function MealForm({ saveLabel, saveEvent, onSave, footnote }: MealFormProps) {
  const { f18 } = useFontStyle();
  const { images, note } = useAppState((state) => state.foodEntryForm);
  const isFirstTap = useLeadingEdge(1000);
  const save = () => {
    track(saveEvent);
    if (isFirstTap()) onSave();
  };
  return (
    <FoodPhotoView uri={images[0]?.link}>
      <Text style={[styles.label, f18]}>{t('Meal')}</Text>
      <MealChoices />
      <TouchableOpacity
        role="button"
        onPress={tracked(events.CLICK_NOTES_ON_ADD_FOOD_ENTRY_PAGE, form.switchToNoteField)}
        style={styles.notes}
      >
        <Text style={[styles.label, f18]}>{t('Notes')}</Text>
        <Text style={[note ? styles.note : styles.hint, f18]}>{note || t('Enter notes about your meal')}</Text>
      </TouchableOpacity>
      <PillButton label={saveLabel} once={false} onPress={save} />
      {footnote}
    </FoodPhotoView>
  );
}

export function FoodPhotoPreviewPage() {
  const dispatch = useAppDispatch();
  return (
    <MealForm
      saveLabel={t('Submit')}
      saveEvent={events.CLICK_SAVE_BUTTON_ON_ADD_FOOD_ENTRY_PAGE}
      onSave={() => dispatch(form.addOfflineFoodEntry())}
    />
  );
}

export function EditFoodEntryPage() {
  const dispatch = useAppDispatch();
  const { f14 } = useFontStyle();
  const editing = useAppState((state) => state.foodEntryForm.editing);
  // The meal that was chosen last may not be drawn yet.
  const save = () =>
    dispatch((send, getState) => {
      const { id, note, mealType } = getState().foodEntryForm;
      if (id) send(form.editFoodEntry({ id, note, mealType }));
    });
  return (
    <LoadingOverlay loading={editing}>
      <MealForm
        saveLabel={t('Save Changes')}
        saveEvent={events.CLICK_SAVE_BUTTON_ON_EDIT_FOOD_ENTRY_PAGE}
        onSave={save}
        footnote={
          <Text style={[styles.hint, styles.footnote, f14]}>
            {t('You can edit your food diary before it’s reviewed')}
          </Text>
        }
      />
    </LoadingOverlay>
  );
}

/** Nothing reaches the form before "Done". */
export function FoodNoteTextInputPage() {
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const isKeyboardUp = useAppState((state) => state.keyboard.keyboardVisible);
  const isSqueezed = useIsSqueezed();
  const { bottom } = useSafeAreaInsets();
  const note = useAppState((state) => state.foodEntryForm.note);
  // Until something is typed: a message may lead to this meal, and to its note, over this page.
  const [typed, setTyped, latest] = useInput<string | null>(null);
  const done = () => {
    const text = latest();
    if (text !== null) dispatch(form.setNote(text));
    form.switchToPreScreen();
  };
  return (
    <View style={[styles.editor, isSqueezed && styles.squeezed]}>
      {!isSqueezed && <Text style={[styles.label, f18]}>{t('Notes')}</Text>}
      <TextInput
        autoFocus
        multiline
        autoCapitalize="sentences"
        placeholder={t('Enter notes about your meal')}
        placeholderTextColor={Colors.secondaryText}
        value={typed ?? note}
        onChangeText={setTyped}
        style={[styles.field, styles.note, f18]}
      />
      <View style={[styles.bar, !isKeyboardUp && { marginBottom: bottom }]}>
        <PillButton look="outlined" label={t('Cancel')} onPress={form.switchToPreScreen} style={styles.half} />
        <PillButton label={t('Done')} onPress={done} style={styles.half} />
      </View>
      <KeyboardSpacer />
    </View>
  );
}

const styles = StyleSheet.create({
  label: { color: Colors.title, fontWeight: 'bold' },
  meals: { flexDirection: 'row' },
  meal: { flex: 1, alignItems: 'center', gap: 6 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 100,
    borderColor: Colors.faint,
  },
  chosenCircle: { borderColor: Colors.mainColor, backgroundColor: Colors.mainColor },
  notes: { flexGrow: 1, gap: 6, minHeight: 96, paddingTop: 16, borderTopWidth: 1, borderColor: Colors.divider },
  note: { color: Colors.text },
  hint: { color: Colors.secondaryText },
  footnote: { textAlign: 'center' },
  editor: { flex: 1, padding: 20, backgroundColor: 'white' },
  squeezed: { paddingTop: 0, paddingBottom: 8 },
  field: { flex: 1, paddingVertical: 10, textAlignVertical: 'top' },
  bar: { flexDirection: 'row', gap: 12, paddingTop: 10 },
  half: { flex: 1, paddingHorizontal: 4 },
});
