/*
 * Builds the headers of those settings pages that need more than a title: buttons that act for the
 * page, the points under the title, or no header at all. Each builder gets the stack's header
 * props, reads from the route's params what belongs to its page, and passes the props on to the
 * themed header. Flags and callbacks travel from page to header in those params, so a param that
 * is absent takes its button or its effect away.
 */
import { View } from 'react-native';
import { Circle } from 'react-native-svg';
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderIconButton, HeaderTextButton } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { Gradient } from '#/components/layout/Gradient';
import { getDiagnosisInfo } from '#/devices/deviceInfoSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { paramsOf } from '#/navigation/screenProps';
import * as areas from './areas';
import { titledByScreen } from './headers';
import type { HeaderBuilder } from './patientRoute';

export const feedbackHeader: HeaderBuilder = (props) => {
  const { navigation, route } = props;
  const { disabled, handleFeedback } = paramsOf<'Feedback'>(route);

  const cancel = () => {
    track(events.CLICK_CANCEL_OPTION_ON_APP_FEEDBACK_PAGE);
    navigation.goBack();
  };
  // Going back comes first, so nobody waits for the diagnosis, which only the event needs. The
  // handler was read when the header was drawn and is still at hand once the page has closed.
  // Without params nothing is handed over or tracked.
  const submit = async () => {
    navigation.goBack();
    if (!route.params) return;
    handleFeedback?.();
    const diagnosis = await getDiagnosisInfo();
    trackWithProperties(events.CLICK_SUBMIT_OPTION_ON_APP_FEEDBACK_PAGE, { diagnosis });
  };

  return (
    <ThemeableHeader
      {...props}
      title={t('Feedback')}
      headerLeft={<HeaderTextButton label="Cancel" size="f18" onPress={cancel} />}
      headerRight={<HeaderTextButton label="Submit" size="f18" strong disabled={disabled} onPress={submit} />}
    />
  );
};

export const consentFormHeader: HeaderBuilder = (props) => {
  // The empty default keeps `length` readable when the params name no list; then there is no
  // History button.
  const { signedConsentList = [] } = paramsOf<'ConsentForm'>(props.route);
  const showHistory = () => {
    track(events.CLICK_HISTORY_ON_CONSENT_FORM_PAGE);
    navigate('ConsentFormHistory');
  };
  return (
    <ThemeableHeader
      {...props}
      title={t('Consent Form')}
      headerRight={signedConsentList.length > 0 && <HeaderTextButton label="History" onPress={showHistory} />}
    />
  );
};

export const carePlanHeader: HeaderBuilder = (props) => {
  // The Export button appears once the params carry the function, and calls it directly.
  const { shareMyCarePlan } = paramsOf<'MyCarePlan'>(props.route);
  return (
    <ThemeableHeader
      {...props}
      title={t('My Care Plan')}
      headerRight={
        typeof shareMyCarePlan === 'function' && <HeaderTextButton label="Export" onPress={shareMyCarePlan} />
      }
    />
  );
};

/** The picture behind the rewards: stretched over the header, however high that is. */
const RewardsBackground = () => (
  <Gradient colors={['#22569A', '#2B7BBF']} to={[1, 1]}>
    <Circle cx={92} cy={10} r={34} fill="white" fillOpacity={0.07} />
    <Circle cx={8} cy={96} r={28} fill="white" fillOpacity={0.07} />
  </Gradient>
);

const pointsHeader = areas.rewards.part((pages) => pages.MyPointsHeader);

export const rewardsHeader: HeaderBuilder = (props) => {
  // Taken while the header is drawn, not when this module loads.
  const MyPointsHeader = pointsHeader();
  const { redirectBack } = paramsOf<'MyPoints'>(props.route);
  const showHistory = () => {
    track(events.CLICK_POINTS_HISTORY_ON_MY_POINTS_PAGE);
    navigate('PointsHistory');
  };
  return (
    <View>
      <RewardsBackground />
      <ThemeableHeader
        {...props}
        title={t('My Rewards')}
        backgroundColor="transparent"
        redirectBack={redirectBack}
        extension={<MyPointsHeader />}
        headerRight={<HeaderIconButton icon="icon_History" label="History" size={30} onPress={showHistory} />}
      />
    </View>
  );
};

/**
 * Made once and called as a plain function by discountHeader, for every action type but
 * THIRD_PARTY_DISCOUNT, which gets null.
 */
const discountTitle = titledByScreen('10% off discount');

/** The shop's own page brings its header along. */
export const discountHeader: HeaderBuilder = (props) =>
  paramsOf<'DiscountCode'>(props.route).actionType === 'THIRD_PARTY_DISCOUNT' ? null : discountTitle(props);
