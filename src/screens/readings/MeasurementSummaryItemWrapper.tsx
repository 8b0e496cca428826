import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FunctionalityState } from '#/auth/functionalitySlice';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { WeightChange } from '#/components/values/WeightChange';
import { timeOrDate } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { useClock } from '#/store/useStore';
import { getLabelByUnit, getShortDisplayTimePeriod } from '#/vitals/displayLabels';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import type { ReadingThresholds } from '#/vitals/thresholds';
import { format } from '#/vitals/units';
import type { VitalUnits } from '#/vitals/vitalUnits';
import { ArrhythmiaIconComponent } from './ArrhythmiaIconComponent';
import {
  brandSuffix,
  exactText,
  NO_VALUE,
  pressureText,
  roundedText,
  type ShownGroup,
  VITAL_GROUPS,
} from './readingTexts';
import { SeverityDot } from './SeverityDot';
import { SummaryFrame, Value } from './SummaryFrame';

interface ItemProps {
  /** In the patient's units. */
  measurement: MeasurementRecord;
  units: VitalUnits;
  thresholds: ReadingThresholds;
}

/** The values on the left, the time on the right, or above them where both are too wide. */
const TimedRow = ({ measurement, children }: Pick<ItemProps, 'measurement'> & { children: ReactNode }) => {
  const { f18 } = useFontStyle();
  const time = useClock(() => timeOrDate(measurement.measuredAt));
  return (
    <View style={styles.body}>
      {children}
      <Text style={[styles.time, f18]}>{time}</Text>
    </View>
  );
};

const MetaRow = ({ measurement, thresholds, children }: Omit<ItemProps, 'units'> & { children?: ReactNode }) => (
  <View style={styles.meta}>
    <SeverityDot measurement={measurement} thresholds={thresholds} />
    {children}
  </View>
);

const MetaText = ({ children }: { children: string }) => (
  <Text style={[styles.metaText, useFontStyle().f18]}>{children}</Text>
);

const pulseText = ({ vitals }: MeasurementRecord, units: VitalUnits) =>
  `${roundedText(vitals.heart_rate)} ${units.heart_rate}`;

const BgSummaryItem = ({ measurement, units, thresholds }: ItemProps) => {
  const { vitals, meta } = measurement;
  const unit = units.glucose_before_meal;
  return (
    <>
      <TimedRow measurement={measurement}>
        <Value value={roundedText(vitals.glucose_before_meal || vitals.glucose_after_meal, unit)} unit={unit} />
      </TimedRow>
      <MetaRow measurement={measurement} thresholds={thresholds}>
        <MetaText>{getShortDisplayTimePeriod(meta.periodOfTheDay)}</MetaText>
      </MetaRow>
    </>
  );
};

const BpSummaryItem = ({ measurement, units, thresholds }: ItemProps) => (
  <>
    <TimedRow measurement={measurement}>
      <Value value={pressureText(measurement.vitals)} unit={units.systolic} />
    </TimedRow>
    <MetaRow measurement={measurement} thresholds={thresholds}>
      <View style={styles.pulse}>
        {measurement.meta.arrhythmia ? (
          <ArrhythmiaIconComponent />
        ) : (
          <Icon name="normal-hr-icon" size={15} color="rgb(255,100,100)" />
        )}
        <MetaText>{pulseText(measurement, units)}</MetaText>
      </View>
    </MetaRow>
  </>
);

const HsSummaryItem = ({ measurement, units }: ItemProps) => {
  const { vitals, meta } = measurement;
  const isCramped = useIsCramped();
  const change = format(meta.weight_change ?? 0).autoUnit(units.weight);
  return (
    <TimedRow measurement={measurement}>
      <View style={styles.values}>
        <Value value={roundedText(vitals.weight, units.weight)} unit={units.weight} />
        <WeightChange value={change.round()} size={18} />
        {!isCramped && <View style={styles.divider} />}
        <Value label={t('BMI')} value={meta.BMI ?? NO_VALUE} />
      </View>
    </TimedRow>
  );
};

const PoSummaryItem = ({ measurement, units, thresholds }: ItemProps) => (
  <>
    <TimedRow measurement={measurement}>
      <View style={styles.values}>
        <Value label={t('SpO2')} value={exactText(measurement.vitals.oxygen_saturation)} unit="%" />
        <Value label={t('PI')} value={exactText(measurement.vitals.perfusion_index)} />
      </View>
    </TimedRow>
    <MetaRow measurement={measurement} thresholds={thresholds}>
      <MetaText>{pulseText(measurement, units)}</MetaText>
    </MetaRow>
  </>
);

/** A card of one value whose severity stands under it. */
const singleValueItem =
  (vital: 'temperature' | 'blood_glucose') =>
  ({ measurement, units, thresholds }: ItemProps) => (
    <>
      <TimedRow measurement={measurement}>
        <Value value={roundedText(measurement.vitals[vital], units[vital])} unit={getLabelByUnit(units[vital])} />
      </TimedRow>
      <MetaRow measurement={measurement} thresholds={thresholds} />
    </>
  );

const ITEMS: Record<ShownGroup, ComponentType<ItemProps>> = {
  BG: BgSummaryItem,
  BP: BpSummaryItem,
  HS: HsSummaryItem,
  PO: PoSummaryItem,
  TM: singleValueItem('temperature'),
  CGM: singleValueItem('blood_glucose'),
};

interface MeasurementSummaryItemWrapperProps extends Omit<ItemProps, 'measurement'> {
  vitalGroupName: ShownGroup;
  /** The latest one. */
  measurement: MeasurementRecord | null;
  /** The card leads to further readings. */
  viewMore?: boolean;
  /** Names the maker of the glucose sensor. */
  cgmStatus?: FunctionalityState['cgmStatus'];
}

/** A vital group in brief: its latest reading, and how that stands. */
export function MeasurementSummaryItemWrapper(props: MeasurementSummaryItemWrapperProps) {
  const { vitalGroupName, measurement, cgmStatus, viewMore = measurement !== null, ...others } = props;
  const { f18 } = useFontStyle();
  const { icon, description } = VITAL_GROUPS[vitalGroupName];
  const Item = ITEMS[vitalGroupName];
  const title = t(description.toUpperCase()) + (vitalGroupName === 'CGM' ? brandSuffix(cgmStatus?.cgmBrand) : '');
  return (
    <SummaryFrame icon={icon} title={title} viewMore={viewMore}>
      {measurement ? (
        <Item {...others} measurement={measurement} />
      ) : (
        <Text style={[styles.empty, f18]}>{t("You don't have any measurements yet")}</Text>
      )}
    </SummaryFrame>
  );
}

const styles = StyleSheet.create({
  body: {
    flexDirection: 'row',
    flexWrap: 'wrap-reverse',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    // Phones lay reversed lines over a padding.
    marginTop: 8,
  },
  time: { marginLeft: 'auto', color: Colors.secondaryText },
  meta: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingTop: 4,
  },
  metaText: { color: Colors.bodyText },
  pulse: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  values: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  divider: { width: 1, height: 28, backgroundColor: '#D5DADF' },
  empty: { paddingVertical: 12, color: Colors.secondaryText },
});
