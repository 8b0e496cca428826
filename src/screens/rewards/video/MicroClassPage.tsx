import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useTimedVisit } from '#/analytics/useTimedVisit';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { NoticePopupCard } from '#/components/dialogs/NoticePopupCard';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { addRedeemViews, type SurveyAnswers, submitSurvey } from '#/features/rewards/redeemSlice';
import { getMicroClass, isRedeemed, type MicroClass } from '#/features/rewards/rewardItems';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { productStyles } from '../store/productParts';
import { Footer, useRedeem } from '../store/redeeming';
import { nameAndRole, SpeakerCard, SpeakerPhoto, SurveyCard } from './classCards';
import { clockOf } from './VideoPlayerView';
import { useVideoStage, VideoStage } from './VideoStage';

const USUAL_PREVIEW = 75;
const SUCCESS_SHOWN_FOR = 3000;
const VIEWS_AT_START = 200;

function MicroClassView({ data, leave }: { data: MicroClass; leave(): void }) {
  const dispatch = useAppDispatch();
  const [displaySpeakerDetail, setDisplaySpeakerDetail] = useState(false);
  const [showSurvey, setShowSurvey] = useState<'INIT' | 'NEED_SHOW' | 'SHOW' | 'DONE'>('INIT');
  const [duration, setDuration] = useState((data.duration ?? 0) / 1000);
  const player = useRef<{ pauseVideo(): void }>(null);
  const redeem = useRedeem(data, { event: events.CLICK_REDEEM_ON_MICRO_CLASS_PAGE });
  const { reported, properties, outcome } = redeem;
  const { f14, f16, f20 } = useFontStyle();
  useTimedVisit({ timed: events.TIME_EVENT_ON_MICRO_CLASS_PAGE, properties });

  const goBack = () => {
    if (showSurvey !== 'NEED_SHOW') return leave();
    player.current?.pauseVideo();
    setShowSurvey('SHOW');
  };
  const stage = useVideoStage({ page: 'MicroClass', hasVideo: true, isStill: showSurvey === 'SHOW', goBack });

  const answer = (answers: SurveyAnswers) => {
    trackWithProperties(
      answers.status === 'SUBMITTED'
        ? events.CLICK_SUBMIT_ON_MICRO_CLASS_PAGE_SURVEY_POPUP
        : events.CLICK_NEXT_TIME_ON_MICRO_CLASS_PAGE_SURVEY_POPUP,
      properties,
    );
    if (data.id && data.parentTemplateId) dispatch(submitSurvey(data.id, data.parentTemplateId, answers));
    setShowSurvey('DONE');
  };

  function popup() {
    if (displaySpeakerDetail) {
      const close = reported(events.CLICK_CLOSE_ON_MICRO_CLASS_PAGE_SPEAKER_POPUP, () =>
        setDisplaySpeakerDetail(false),
      );
      return <SpeakerCard speaker={data.speaker} onClose={close} />;
    }
    if (showSurvey === 'SHOW') return <SurveyCard onAnswer={answer} />;
    if (outcome !== 'success') return outcome && redeem.failureCard;
    if (data.category === 'Health Services') {
      return redeem.successCard(t('Redeemed successfully! One of our Care Team member'));
    }
    return (
      <AutoDisappear disappearTime={SUCCESS_SHOWN_FOR} disappear={redeem.forgetOutcome}>
        <NoticePopupCard hideCta description={t('Redeemed successfully! You can watch the full video now')} />
      </AutoDisappear>
    );
  }
  const card = popup();
  const views = fillMarkers(t('xxx views'), { xxx: (data.views ?? 0) + VIEWS_AT_START });

  return (
    <LoadingOverlay loading={redeem.submitting} containerStyle={productStyles.page}>
      <VideoStage
        ref={player}
        stage={stage}
        properties={properties}
        videoUrl={data.video}
        videoCover={data.iconUrl}
        maxDuration={isRedeemed(data) ? -1 : (data.previewDuration ?? 0) / 1000 || USUAL_PREVIEW}
        onPlayedVideo={() => isRedeemed(data) && !data.surveyDone && setShowSurvey('NEED_SHOW')}
        onLoaded={setDuration}
      />
      {!stage.fullScreen && (
        <>
          <ScrollView contentContainerStyle={productStyles.words}>
            <Text role="heading" style={[styles.title, f20]}>
              {data.title}
            </Text>
            <TouchableOpacity
              role="button"
              hitSlop={10}
              onPress={reported(events.CLICK_SPEAKER_ON_MICRO_CLASS_PAGE, () => setDisplaySpeakerDetail(true))}
              style={styles.host}
            >
              <SpeakerPhoto speaker={data.speaker} size={22} />
              <Text style={[styles.hostName, f14]}>{nameAndRole(data.speaker)}</Text>
            </TouchableOpacity>
            <Text style={[productStyles.quiet, f14]}>{`${clockOf(duration)}  | ${t('English Only')} | ${views}`}</Text>
            <Text style={[styles.text, f16]}>{data.subTitle}</Text>
          </ScrollView>
          {!isRedeemed(data) && <Footer>{redeem.button}</Footer>}
          <DimmedModal waitsForPage visible={card !== null}>
            {card}
          </DimmedModal>
        </>
      )}
    </LoadingOverlay>
  );
}

/** A video class: a preview until it is redeemed. Leaving it counts as one view. */
export function MicroClassPage({ navigation, route }: ScreenProps<'MicroClass'>) {
  const dispatch = useAppDispatch();
  const { parentTemplateId } = route.params;
  const [classSelector] = useState(() => getMicroClass(parentTemplateId));
  const data = useAppState(classSelector);
  const countView = useEffectEvent(() => data && dispatch(addRedeemViews(parentTemplateId)));
  useEffect(() => () => void countView(), []);
  return data && <MicroClassView data={data} leave={navigation.goBack} />;
}

const styles = StyleSheet.create({
  title: { color: Colors.text, fontWeight: 'bold' },
  host: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  hostName: { flex: 1, color: Colors.mainText, textDecorationLine: 'underline' },
  text: { color: Colors.bodyText },
});
