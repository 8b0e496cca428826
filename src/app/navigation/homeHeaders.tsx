import type { StackHeaderProps } from '@react-navigation/stack';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderArrow, HeaderIconButton, HeaderTextButton } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { skipOfflineMeasurements } from '#/measurement/readings/deviceMemory';
import { navigate } from '#/navigation/navService';
import { paramsOf } from '#/navigation/screenProps';
import { withArrow } from './headers';
import type { HeaderBuilder } from './patientRoute';

export const chatHeader = withArrow('Messages', { event: events.CLICK_BACK_BUTTON_ON_MESSAGES_PAGE });

export const careTeamHeader: HeaderBuilder = (props) => (
  <ThemeableHeader
    {...props}
    title={t(paramsOf<'CareTeam'>(props.route).title || 'My Care Team')}
    headerLeft={<HeaderArrow onPress={props.navigation.goBack} />}
  />
);

function TutorialButton({ route }: Pick<StackHeaderProps, 'route'>) {
  const { handleTutorialVideo } = paramsOf<'MeasureWithQA7'>(route);
  const showVideo = () => typeof handleTutorialVideo === 'function' && handleTutorialVideo();
  return <HeaderTextButton label="Tutorial" icon="play-circle-outline" onPress={showVideo} />;
}

interface MeasurePageOptions {
  cancelEvent: string;
  withTutorial?: boolean;
}

export const measurePage =
  (title: string, { cancelEvent, withTutorial }: MeasurePageOptions): HeaderBuilder =>
  (props) => {
    const cancel = () => {
      track(cancelEvent);
      props.navigation.goBack();
    };
    return (
      <ThemeableHeader
        {...props}
        title={t(title)}
        headerLeft={<HeaderTextButton label="Cancel" onPress={cancel} />}
        headerRight={withTutorial && <TutorialButton route={props.route} />}
      />
    );
  };

/** A result page is left through its own buttons. The icon explains the reading's colour until the reading is stored. */
export const resultPage =
  (title: string): HeaderBuilder =>
  ({ route }) => {
    const { handleIndicator } = paramsOf<'MeasurementResultBp'>(route);
    const explain = () => {
      track(events.CLICK_INDICATOR_ON_BLOOD_SUGAR_RESULT_PAGE);
      handleIndicator?.();
    };
    const explained = typeof handleIndicator === 'function';
    return (
      <ThemeableHeader
        title={t(title)}
        headerLeft={explained && <HeaderIconButton icon="information-outline" label="Information" onPress={explain} />}
      />
    );
  };

export const selectYourWeightHeader: HeaderBuilder = (props) => {
  const { navigation } = props;
  const close = () => {
    track(events.CLICK_CLOSE_ON_SELECT_YOUR_WEIGHT_PAGE);
    navigation.goBack();
  };
  const skip = () => {
    track(events.CLICK_SKIP_ON_SELECT_YOUR_WEIGHT_PAGE);
    skipOfflineMeasurements('HS');
    navigation.goBack();
  };
  return (
    <ThemeableHeader
      {...props}
      title={t('Select Your Weight')}
      headerLeft={<HeaderTextButton label="Close" onPress={close} />}
      headerRight={<HeaderTextButton label="Skip" onPress={skip} />}
    />
  );
};

/** Both buttons leave the adding of a device for the home tab. An arrow shows once devices are listed. */
export const addDeviceHeader: HeaderBuilder = (props) => {
  const leave = (event: string) => () => {
    track(event);
    navigate('Home');
  };
  const button = paramsOf<'AddDevice'>(props.route).back ? (
    <HeaderArrow onPress={leave(events.CLICK_BACK_ON_ADD_DEVICE_PAGE)} />
  ) : (
    <HeaderTextButton label="Cancel" onPress={leave(events.CLICK_CANCEL_ON_ADD_DEVICE_PAGE)} />
  );
  return <ThemeableHeader {...props} title={t('Add Device')} headerLeft={button} />;
};

export const scanNewDeviceHeader = withArrow('Add Device', {
  event: events.CLICK_BACK_ON_SCAN_QR_PAGE,
  onPress: (navigation) => navigation.replace('AddDevice'),
});

interface RetakeOptions {
  event: string;
  camera: 'TakePhoto' | 'TakeFoodPhoto';
}

/** Takes the photo anew: the camera replaces the preview, so that they don't pile up. */
export const photoPreview =
  (title: string, { event, camera }: RetakeOptions): HeaderBuilder =>
  (props) => {
    const { navigation } = props;
    const retake = () => {
      track(event);
      navigation.replace(camera);
    };
    return (
      <ThemeableHeader
        {...props}
        title={t(title)}
        headerLeft={<HeaderArrow onPress={navigation.goBack} />}
        headerRight={<HeaderTextButton label="Re-Take" onPress={retake} />}
      />
    );
  };

const VIEWING = 2;
const DARK = Colors.title;

/** Answers that are still being given are left through the page's own buttons. */
export const reviewAnswersHeader: HeaderBuilder = ({ navigation, route }) => {
  const viewing = paramsOf<'ReviewSelfAssignment'>(route).reviewStatus === VIEWING;
  return (
    <ThemeableHeader
      title={t('Review Answers')}
      backgroundColor="#FFFFFF"
      titleText={{ color: DARK, fontSize: 20, lineHeight: 30 }}
      headerLeft={viewing && <HeaderArrow tintColor={DARK} onPress={navigation.goBack} />}
    />
  );
};

export const monthlyReportHeader: HeaderBuilder = ({ navigation }) => {
  const close = () =>
    requestAnimationFrame(() => {
      // A critical reading may have taken its place by now: the chat would cover the advice.
      if (!navigation.isFocused()) return;
      track(events.CLICK_CLOSE_ON_MONTHLY_HEALTH_REPORT_PAGE);
      navigation.goBack();
      navigate('Chat');
    });
  return <ThemeableHeader headerRight={<HeaderIconButton icon="close" label="Close" size={32} onPress={close} />} />;
};
