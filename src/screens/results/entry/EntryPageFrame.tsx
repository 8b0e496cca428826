import { type ReactNode, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import {
  confirmManualInput,
  saveNoteAndCloseManual,
  showDateSelectionModal,
  switchToNoteField,
} from '#/measurement/form/measureFormSlice';
import { leavesFocus } from '#/platform/mouseAndKeys';
import { AnnotationRow } from '#/screens/readings/AnnotationRow';
import { useAppDispatch } from '#/store/useStore';
import { BottomSubmitBar } from '../BottomSubmitBar';
import { DateTimeRow } from './DateTimeRow';
import { EntryModal } from './EntryModal';
import type { EntryPageProps } from './entryProps';

/** What has been typed: nothing that makes a reading, values that nobody has, or a reading. */
export type EntryCheck = 'incomplete' | 'outOfRange' | 'valid';

export const OUT_OF_RANGE = { title: 'Result Out of Range', description: 'Valid blood sugar reminder' };

interface EntryPageFrameProps {
  entry: EntryPageProps;
  events: { dateTime: string; notes: string; submit: string };
  /** Looks at what is typed and saves valid values into the form. Runs again on "Submit". */
  check: (isSubmitted?: boolean) => EntryCheck;
  outOfRange: { title?: string; description: string };
  /** The page's fields; `checkNow` is for the end of their editing, `tell` for a check that the page has made itself. */
  children: (checkNow: () => void, tell: (outcome: EntryCheck) => void) => ReactNode;
  /** Between the time and the notes. */
  rows?: ReactNode;
  /** For a page that has something to ask first, and then saves by itself. The reading counts from "Submit" on. */
  insteadOfSaving?: () => void;
}

/** What all entry pages share: the reading's time, its note, and "Submit", which alone makes the values count. */
export function EntryPageFrame(props: EntryPageFrameProps) {
  const { entry, events, check, outOfRange, children, rows, insteadOfSaving } = props;
  const { group, manualTime, noteField } = entry;
  const dispatch = useAppDispatch();
  const [refused, setRefused] = useState(false);
  const isFirstSubmit = useLeadingEdge(1000);

  const tell = (outcome: EntryCheck) => {
    setRefused(outcome === 'outOfRange');
    return outcome;
  };
  const checkNow = () => tell(check());
  const submit = () => {
    track(events.submit);
    const outcome = tell(check(true));
    Keyboard.dismiss();
    if (outcome !== 'valid' || !isFirstSubmit()) return;
    dispatch(confirmManualInput());
    if (insteadOfSaving) insteadOfSaving();
    else dispatch(saveNoteAndCloseManual(undefined, group));
  };
  const chooseTime = () => {
    track(events.dateTime);
    Keyboard.dismiss();
    dispatch(showDateSelectionModal());
  };
  const editNote = () => {
    track(events.notes);
    Keyboard.dismiss();
    dispatch(switchToNoteField());
  };

  return (
    <View style={styles.page}>
      <ScrollingContent
        style={styles.fill}
        contentContainerStyle={styles.content}
        foot={<BottomSubmitBar onPress={submit} {...testTag(`${group}_SUBMIT`)} />}
      >
        {children(checkNow, tell)}
        {/* When the field loses it, its card grows, and the rows move away from under the finger. */}
        <View {...leavesFocus}>
          <DateTimeRow time={manualTime} onPress={chooseTime} />
          {rows}
          <AnnotationRow title="Notes" description={noteField} hint={t('Enter notes hint')} onPress={editNote} />
        </View>
      </ScrollingContent>
      <KeyboardSpacer />
      <EntryModal entry={entry} refusal={refused ? outOfRange : null} onAccept={() => setRefused(false)} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  fill: { flex: 1 },
  content: { gap: 16, paddingBottom: 20 },
});
