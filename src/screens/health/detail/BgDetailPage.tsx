/*
 * Shows one blood sugar reading: its card, and rows from which its parts can be edited. The page
 * builds the tap handlers, passes each through `editTap`, and leaves the layout to
 * `DetailPageFrame`, which gets the rows as a prop and the card as its child.
 */
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { noneOf } from '#/measurement/form/annotations';
import { switchToMoodField } from '#/measurement/form/measureFormSlice';
import { BloodSugarCard, BloodSugarRows } from '#/screens/readings/bloodSugar';
import { useAppDispatch } from '#/store/useStore';
import { DetailPageFrame, useEditTap } from './DetailPageFrame';
import type { DetailPageProps } from './detailProps';

export function BgDetailPage(detail: DetailPageProps) {
  const { measurement, units, thresholds, isDischarge, navigation } = detail;
  const { hadMedicine, hadActivity, hadInsulin } = measurement;
  const dispatch = useAppDispatch();
  // The hook is called once, and the function it returns wraps all three handlers, so they share
  // one treatment of `isDischarge`.
  const editTap = useEditTap(isDischarge);

  // The three answers on medicine, activity and insulin go along to the mood field, taken from the
  // reading shown.
  const editMoods = tracked(events.CLICK_MOOD_SYMPTOMS_ON_BLOOD_SUGAR_DETAIL_PAGE, () =>
    dispatch(switchToMoodField('measurement', 'Mood and Symptoms', { hadMedicine, hadActivity, hadInsulin })),
  );
  const editPeriod = tracked(events.CLICK_TIME_PERIOD_ON_BLOOD_SUGAR_DETAIL_PAGE, () =>
    navigation.navigate('TimePeriod', { firstEdit: false }),
  );
  const rows = (
    <BloodSugarRows
      reading={measurement}
      noneApplies={noneOf(measurement)}
      editMoods={editTap(editMoods)}
      editPeriod={editTap(editPeriod)}
      editDoings={editTap(() => navigation.navigate('MedicationAndActivities', { firstEdit: false }))}
    />
  );
  // The unit is looked up under the value before a meal for any reading. `limits` come from the
  // reading itself, `thresholds` from the page's props.
  return (
    <DetailPageFrame detail={detail} rows={rows}>
      <BloodSugarCard
        reading={measurement}
        unit={units.glucose_before_meal}
        thresholds={thresholds}
        limits={measurement.threshold}
      />
    </DetailPageFrame>
  );
}
