import { type ComponentType, memo, useEffect, useEffectEvent } from 'react';
import {
  exitView,
  measurementWithConvertedUnitsSelector,
  vitalsWithConvertedUnitsSelector,
} from '#/measurement/form/measureFormSlice';
import { rewardRules } from '#/measurement/form/rewardRules';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { GroupRoute } from '#/navigation/routes';
import type { ScreenProps } from '#/navigation/screenProps';
import { NotSentHint, useNotSentIcon } from '#/screens/readings/notSentHint';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { isReadingGroup, type ReadingGroupName } from '#/vitals/measurementRecord';
import { BloodPressureResultPage } from './BloodPressureResultPage';
import { BloodOxygenResultPage, TemperatureResultPage } from './oxygenAndTemperaturePages';
import type { ResultPageProps } from './resultProps';
import { BloodSugarResultPage } from './sugar/BloodSugarResultPage';
import { WeightResultPage } from './WeightResultPage';

type Page = ComponentType<ResultPageProps>;

const PAGES: Record<ReadingGroupName, Page> = {
  BG: BloodSugarResultPage,
  BP: BloodPressureResultPage,
  HS: WeightResultPage,
  PO: BloodOxygenResultPage,
  TM: TemperatureResultPage,
};

/** `backToHomePage` empties the form before the screen changes: the page keeps its last picture until it is gone. */
const ResultPage = memo(
  ({ Page, ...props }: ResultPageProps & { Page: Page }) => <Page {...props} />,
  (_, { vitals }) => Object.keys(vitals).length === 0,
);

/** The points for the reading that the day's progress doesn't count yet. A phone on loan earns none. */
function pointsOfReading({ rememberMe, challenge, functionality }: AppState) {
  const { todayMeasurement, completed } = challenge.preTasksProgress ?? {};
  const { pointsPerMeasure, dailyRewardTimes } = rewardRules(functionality);
  const isFirstToday = !completed && !todayMeasurement?.checked;
  const isRewarded = (todayMeasurement?.checkedTimes ?? 0) < dailyRewardTimes;
  return !rememberMe.isLoanerPhone && (isFirstToday || isRewarded) ? pointsPerMeasure : null;
}

/** All five result routes: the page of the reading's vital group, and the hint that the reading hasn't been sent. */
export function MeasurementResultContainer({ navigation }: ScreenProps<GroupRoute<'result'>>) {
  const dispatch = useAppDispatch();
  const form = useAppState((state) => state.measureForm);
  const measurement = useAppState(measurementWithConvertedUnitsSelector);
  const vitals = useAppState((state) => vitalsWithConvertedUnitsSelector(state, { manualInput: false }));
  const units = useAppState((state) => state.unitSelection);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const points = useAppState(pointsOfReading);
  useNotSentIcon(navigation, measurement);

  const leave = useEffectEvent(() => dispatch(exitView()));
  useEffect(() => () => leave(), []);

  const group = form.vitalGroup?.name;
  if (!isReadingGroup(group)) return null;
  const hasPopup = form.submitting || form.submitted || form.submitFailed || Boolean(form.errorMessage);
  return (
    <>
      <ResultPage
        {...form}
        Page={PAGES[group]}
        group={group}
        vitals={vitals}
        measurement={measurement}
        units={units}
        thresholds={thresholds}
        points={points}
        navigation={navigation}
      />
      {!hasPopup && <NotSentHint />}
    </>
  );
}
