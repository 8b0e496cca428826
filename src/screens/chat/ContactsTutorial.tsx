import { useEffect, useState } from 'react';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Illustration } from '#/components/illustrations/Illustration';
import { requestContactsPermissions } from '#/devices/authorityStatusSlice';
import { closeTutorial } from '#/features/chat/chatSlice';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** Not granted, but the phone will still ask. On Android only the first visit of the chat brings it up. */
const isContactsDenied = ({ authorityStatus: status, chat }: AppState) =>
  isAndroid()
    ? chat.displayTutorialAndroid && [status.readContactsStatus, status.writeContactsStatus].includes('denied')
    : status.contactsStatus === 'denied';

/** Says why the phone is about to ask for the address book. */
export function ContactsTutorial() {
  const dispatch = useAppDispatch();
  const [displayTutorial, setDisplayTutorial] = useState(useAppState(isContactsDenied));
  useEffect(() => {
    if (displayTutorial) track(events.EVENT_SHOWED_CONTACTS_PERMISSION_DENIED_TUTORIAL);
  }, [displayTutorial]);

  const ask = () => {
    track(events.CLICK_GOT_IT_BUTTON_ON_CONTACTS_PERMISSION_TUTORIAL);
    dispatch(closeTutorial());
    track(events.EVENT_REQUEST_CONTACTS_PERMISSIONS);
    dispatch(requestContactsPermissions());
    setDisplayTutorial(false);
  };
  return (
    <DimmedModal visible={displayTutorial}>
      <PopupCard
        picture={<Illustration name="care_team.png" width={220} height={132} />}
        text={t(isAndroid() ? 'ContactTutorialDescriptionAndroid' : 'ContactTutorialDescription')}
        buttons={[{ label: t('Got it'), onPress: ask }]}
      />
    </DimmedModal>
  );
}
