import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { CacheImage } from '#/components/CacheImage';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { generalMessagesSelector } from '#/features/chat/onlineClassSelectors';
import { handleMessage } from '#/features/chat/onlineClassSlice';
import { placeSystemMsgReadMarker } from '#/features/chat/readMarkers';
import { openEducationDetail } from '#/features/education/educationSlice';
import { promptOpenStore } from '#/features/home/appVersionCheckSlice';
import { t } from '#/i18n/translator';
import { isNonBlankString } from '#/lib/utilities';
import { navigate } from '#/navigation/navService';
import type { BareRoute } from '#/navigation/routes';
import { isWebAddress } from '#/platform/filePaths';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** An announcement of the programme. However it is closed, it doesn't come back. */
export function GeneralMessagePop() {
  const dispatch = useAppDispatch();
  const message = useAppState(generalMessagesSelector);
  if (!message) return null;
  const { id, timetoken, title, text, picture, updateApp, actionLabel, actionRouteName } = message;

  const close = (event: string, then?: () => void) => () => {
    trackWithProperties(event, { message: { ...message } });
    dispatch(placeSystemMsgReadMarker(timetoken));
    dispatch(handleMessage(id));
    then?.();
  };
  const follow = () => {
    const { articleType, linkUrl = '', bigPictureUrl } = message;
    if (articleType) {
      if (!isWebAddress(linkUrl)) return;
      dispatch(openEducationDetail({ redirectKey: 'Home', linkUrl, bigPictureUrl, articleType, title }));
    } else if (isNonBlankString(actionRouteName)) navigate(actionRouteName as BareRoute);
  };
  const update = close(events.CLICK_UPDATE_APP_ON_GENERAL_MESSAGE_POPUP, () => dispatch(promptOpenStore()));

  return (
    <PopupCard
      title={title}
      text={text}
      picture={picture ? <CacheImage source={{ uri: picture }} resizeMode="contain" style={styles.picture} /> : null}
      textStyle={styles.text}
      buttons={
        updateApp
          ? [
              { label: t('Update App'), onPress: update },
              { label: t('Dismiss'), look: 'outlined', onPress: close(events.CLICK_DISMISS_ON_GENERAL_MESSAGE_POPUP) },
            ]
          : [
              {
                label: t(isNonBlankString(actionLabel) ? actionLabel : 'Got it'),
                onPress: close(events.CLICK_GOT_IT_ON_GENERAL_MESSAGE_POPUP, follow),
              },
            ]
      }
      onClose={close(events.CLICK_CLOSE_ON_GENERAL_MESSAGE_POPUP)}
    />
  );
}

const styles = StyleSheet.create({ picture: { width: 120, height: 120 }, text: { fontSize: 16, lineHeight: 22 } });
