import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import type { AppState } from '#/store/store';
import { useAppState } from '#/store/useStore';
import { type HomeState, HomeStateProvider, useHomeState } from '../homeState';
import { POPUPS, type PopupRow } from './popupRows';

export const firstDue = (rows: PopupRow[], state: AppState, page: HomeState) =>
  rows.find(({ isDue }) => isDue(state, page));

const isAtHome = (state: AppState) => state.navService.currentRouteName === 'Home';

function backdropOf({ appVersionCheck, videoMeeting }: AppState) {
  if (appVersionCheck.isOptionalUpdate || appVersionCheck.isNeedForceUpdate) return 'rgba(0,0,0,0.6)';
  return videoMeeting.calling ? '#49A1E2' : 'rgba(0,0,0,0.2)';
}

const ignore = () => {};

/** One modal for all rows: the first that is due is drawn, and the next takes its place at once. */
function Host({ rows }: { rows: PopupRow[] }) {
  const page = useHomeState();
  const row = useAppState((state) => firstDue(rows, state, page));
  const backgroundColor = useAppState(backdropOf);
  const visible = useDialogTurn(row !== undefined);
  // A host that has had nothing to show has nothing to fade out either.
  const [wasShown, setWasShown] = useState(false);
  if (visible && !wasShown) setWasShown(true);
  if (!wasShown) return null;
  return (
    <SafeModal transparent animationType="fade" visible={visible} onRequestClose={ignore}>
      <SafeAreaView edges={['top', 'bottom']} style={[styles.modalContainer, { backgroundColor }]}>
        {row && <row.Popup key={row.name} />}
      </SafeAreaView>
    </SafeModal>
  );
}

/** The pop-ups of the home page. On other pages they wait. */
export const ModalComponent = () => (useAppState(isAtHome) ? <Host rows={POPUPS} /> : null);

const ANYWHERE = POPUPS.filter(({ anywhere }) => anywhere);

/** A reading can be started from other pages too, and what stops it has to be said there. */
export const PopupsAwayFromHome = () =>
  useAppState(isAtHome) ? null : (
    <HomeStateProvider>
      <Host rows={ANYWHERE} />
    </HomeStateProvider>
  );

const styles = StyleSheet.create({ modalContainer: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
