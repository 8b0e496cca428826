import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { WeightChange } from '#/components/values/WeightChange';
import { timeOrDate } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { ArrhythmiaIconComponent } from '#/screens/readings/ArrhythmiaIconComponent';
import { exactText, NO_VALUE, pressureText, roundedText, type ShownGroup } from '#/screens/readings/readingTexts';
import { SeverityDot } from '#/screens/readings/SeverityDot';
import { useClock } from '#/store/useStore';
import { getLabelByUnit, periodLabel } from '#/vitals/displayLabels';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import type { ReadingThresholds } from '#/vitals/thresholds';
import { format } from '#/vitals/units';
import type { VitalUnits } from '#/vitals/vitalUnits';

interface RowProps {
  /** In the patient's units. */
  measurement: MeasurementRecord;
  units: VitalUnits;
  thresholds: ReadingThresholds;
}

/** What two columns take, in text sizes. */
const TWO_COLUMNS = 16;

function useIsOneColumn() {
  const { f18 } = useFontStyle();
  return useWindowDimensions().width <= TWO_COLUMNS * f18.fontSize;
}

/** The values on the left of the line, what is told about them on its right; under them, where the text is too large. */
function Columns({ width, values, children }: { width: number; values: ReactNode; children: ReactNode }) {
  if (useIsOneColumn()) {
    return (
      <View style={styles.meta}>
        <View style={styles.above}>{values}</View>
        {children}
      </View>
    );
  }
  return (
    <>
      <View style={{ minWidth: width }}>{values}</View>
      <View style={styles.divider} />
      <View style={styles.meta}>{children}</View>
    </>
  );
}

const Value = ({ text }: { text: string }) => <Text style={[styles.value, useFontStyle().f24]}>{text}</Text>;
const Unit = ({ text }: { text: string }) => <Text style={[styles.unit, useFontStyle().f16]}>{text}</Text>;

const Time = ({ measurement }: Pick<RowProps, 'measurement'>) => (
  <Text style={[styles.time, useFontStyle().f18]}>{useClock(() => timeOrDate(measurement.measuredAt))}</Text>
);

/** An index beside its name. */
const Index = ({ name, value }: { name: string; value: string }) => {
  const { f18 } = useFontStyle();
  return (
    <Text style={[styles.unit, f18]}>
      {`${t(name)} `}
      <Text style={styles.value}>{value}</Text>
    </Text>
  );
};

const BgListItem = ({ measurement, units, thresholds }: RowProps) => {
  const { vitals, meta } = measurement;
  const unit = units.glucose_before_meal;
  const value = roundedText(vitals.glucose_before_meal || vitals.glucose_after_meal, unit);
  const values = (
    <>
      <Value text={value} />
      <Unit text={unit} />
    </>
  );
  return (
    <Columns width={80} values={values}>
      <Time measurement={measurement} />
      {meta.periodOfTheDay && <Unit text={periodLabel(meta.periodOfTheDay)} />}
      <SeverityDot measurement={measurement} thresholds={thresholds} />
    </Columns>
  );
};

const BpListItem = ({ measurement, units, thresholds }: RowProps) => {
  const { f18 } = useFontStyle();
  const { vitals, meta } = measurement;
  const values = (
    <>
      <Text style={[styles.pressure, styles.atRight, f18]}>{pressureText(vitals)}</Text>
      <View style={[styles.pulse, styles.atRight]}>
        {meta.arrhythmia ? <ArrhythmiaIconComponent /> : <View style={styles.noMarker} />}
        <Text style={[styles.pressure, f18]}>{exactText(vitals.heart_rate)}</Text>
        <Unit text={units.heart_rate} />
      </View>
    </>
  );
  return (
    <Columns width={98} values={values}>
      <Time measurement={measurement} />
      <SeverityDot measurement={measurement} thresholds={thresholds} />
    </Columns>
  );
};

const HsListItem = ({ measurement, units }: RowProps) => {
  const { vitals, meta } = measurement;
  const isOneColumn = useIsOneColumn();
  const change = format(meta.weight_change ?? 0).autoUnit(units.weight);
  const values = (
    <View style={styles.weight}>
      <View style={isOneColumn && styles.inLine}>
        <Value text={roundedText(vitals.weight, units.weight)} />
        <Unit text={units.weight} />
      </View>
      <WeightChange value={change.round()} size={18} />
    </View>
  );
  return (
    <Columns width={110} values={values}>
      <Time measurement={measurement} />
      <Index name="BMI" value={meta.BMI ?? NO_VALUE} />
    </Columns>
  );
};

const PoListItem = ({ measurement, thresholds }: RowProps) => {
  const { oxygen_saturation, perfusion_index } = measurement.vitals;
  const values = (
    <>
      <Value text={`${exactText(oxygen_saturation)} %`} />
      <SeverityDot measurement={measurement} thresholds={thresholds} />
    </>
  );
  return (
    <Columns width={120} values={values}>
      <Time measurement={measurement} />
      <Index name="PI" value={exactText(perfusion_index)} />
    </Columns>
  );
};

/** A row of one value whose severity stands under it. */
const singleValueRow =
  (vital: 'temperature' | 'blood_glucose') =>
  ({ measurement, units, thresholds }: RowProps) => {
    const unit = units[vital];
    const isOneColumn = useIsOneColumn();
    const values = (
      <>
        <Value text={`${roundedText(measurement.vitals[vital], unit)} ${getLabelByUnit(unit)}`} />
        <SeverityDot measurement={measurement} thresholds={thresholds} />
      </>
    );
    return (
      <Columns width={130} values={values}>
        <View style={!isOneColumn && styles.atRight}>
          <Time measurement={measurement} />
        </View>
      </Columns>
    );
  };

const ROWS: Record<ShownGroup, ComponentType<RowProps>> = {
  BG: BgListItem,
  BP: BpListItem,
  HS: HsListItem,
  PO: PoListItem,
  TM: singleValueRow('temperature'),
  CGM: singleValueRow('blood_glucose'),
};

interface MeasurementListItemWrapperProps extends RowProps {
  /** Sensor readings have no page of their own. */
  onPress?: () => void;
}

/** One reading in a list. */
export function MeasurementListItemWrapper({ onPress, ...row }: MeasurementListItemWrapperProps) {
  const { f20 } = useFontStyle();
  const { measurement } = row;
  const { name } = measurement.vitalGroup;
  if (name === 'AM') return null;
  const Row = ROWS[name];
  const isSensor = name === 'CGM';
  return (
    <TouchableOpacity role="button" activeOpacity={isSensor ? 1 : 0.5} onPress={onPress} style={styles.strip}>
      <View style={[styles.row, { minHeight: 3 * f20.lineHeight }]}>
        {!measurement.resultId && (
          <View accessible role="img" aria-label={t("The result hasn't been sent")} style={styles.notSynced}>
            <Icon name="information" size={15} color="#3579C7" />
          </View>
        )}
        <Row {...row} />
        {!isSensor && <Icon name="chevron-right" size={20} color="rgb(170,170,170)" />}
      </View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  strip: {
    paddingHorizontal: 5,
    paddingTop: 10,
    paddingBottom: 4,
    borderBottomWidth: 0.5,
    borderColor: 'lightgray',
    backgroundColor: 'white',
  },
  row: { flexDirection: 'row', alignItems: 'center', marginLeft: 12, marginRight: 6 },
  /** In the margin, so that the columns of all rows stand in line. */
  notSynced: { position: 'absolute', left: -16 },
  divider: { width: 1, height: '60%', marginHorizontal: 14, backgroundColor: '#D5DADF' },
  above: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  inLine: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  meta: { flex: 1, gap: 4 },
  value: { color: 'rgb(51,51,51)', fontWeight: 'bold' },
  unit: { color: Colors.bodyText },
  time: { color: Colors.secondaryText },
  pressure: { color: '#2E2F31', fontWeight: 'bold' },
  atRight: { alignSelf: 'flex-end' },
  pulse: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 5 },
  noMarker: { width: 25, height: 12 },
  weight: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
