/** A measured value in the server's unit. */
interface Measured {
  value: number;
}

/** The month's readings of one vital group, counted by periods of the day. */
export interface MonthlyReportVitalSection<Reading, Period extends string, Severity = never> {
  /** The latest reading comes first. */
  data: (Reading & { date: number | string })[];
  /** Averages in the server's unit; of blood pressure the systolic, then the diastolic one. */
  statistics: { all: { count: number; average: number[] } } & Record<Period, { count: number }>;
  severity?: Severity;
  /** Days with at least one reading. */
  measurementDays: number;
}

type DayPeriod = 'morning' | 'afternoon' | 'evening' | 'overnight';

type GlucosePeriod = 'fasting' | 'beforeMeal' | 'afterMeal' | 'bedtime' | 'overnight';

type MonthlyBpSeverity =
  'Hypertensive Crisis' | 'Hypertension Stage 2' | 'Hypertension Stage 1' | 'Elevated' | 'Normal' | 'Low';

type MonthlyBgSeverity = 'CriticallyHigh' | 'CriticallyLow' | 'High' | 'Low' | 'Normal';

interface MonthlyBpReading {
  systolic_blood_pressure: Measured;
  diastolic_blood_pressure: Measured;
  heart_rate: Measured;
}

interface MonthlyBgReading {
  blood_glucose: Measured;
  beforeMeal: boolean;
  mealType: string;
}

interface MonthlyPoReading {
  blood_oxygen: Measured;
  heart_rate: Measured;
}

interface MonthlyHsReading {
  body_weight: Measured;
  body_weight_change: Measured;
}

interface MonthlyTmReading {
  body_temperature: Measured;
}

export interface MonthlyHealthReportEntry {
  id: string;
  memberId: string;
  /** YYYYMM as a number. */
  monthOfYear: number;
  startDate: string;
  endDate: string;
  createdAt?: string;
  createdBy?: unknown;
  BP?: Partial<MonthlyReportVitalSection<MonthlyBpReading, DayPeriod, MonthlyBpSeverity>> | null;
  BG?: Partial<MonthlyReportVitalSection<MonthlyBgReading, GlucosePeriod, MonthlyBgSeverity>> | null;
  PO?: Partial<MonthlyReportVitalSection<MonthlyPoReading, DayPeriod>> | null;
  HS?: Partial<MonthlyReportVitalSection<MonthlyHsReading, DayPeriod>> | null;
  TM?: Partial<MonthlyReportVitalSection<MonthlyTmReading, DayPeriod>> | null;
  review?: { isHelpful: 'YES' | 'NO' | 'NONE' } | null;
  reviewedAt?: string | null;
}
