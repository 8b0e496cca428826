import type { ReadingGroupName } from '#/vitals/measurementRecord';
import { format } from '#/vitals/units';

/** The groups that the health tab shows. */
export type ShownGroup = ReadingGroupName | 'CGM';

/** A group's own name, a key for the translator, and its icon. */
export const VITAL_GROUPS: Record<ShownGroup, { description: string; icon: string }> = {
  CGM: { description: 'CGM', icon: 'icon_BG_Frame_Black' },
  BG: { description: 'Blood Sugar', icon: 'icon_BG_Frame_Black' },
  BP: { description: 'Blood Pressure', icon: 'icon_BP_Frame_Black' },
  HS: { description: 'Weight', icon: 'icon_Weight_Frame_Black' },
  PO: { description: 'Blood Oxygen', icon: 'icon_BO_Frame_Black' },
  TM: { description: 'Temperature', icon: 'icon_Temp_Frame_Black' },
};

export const NO_VALUE = '--';

/** As many decimals as the unit is shown with; a value of 0 was never measured. */
export const roundedText = (value: number | undefined, unit = '') =>
  value ? String(format(value).autoUnit(unit).round()) : NO_VALUE;

export const exactText = (value: number | undefined) => (value ? String(value) : NO_VALUE);

/** Systolic and diastolic. */
export const pressureText = ({ systolic, diastolic }: { systolic?: number; diastolic?: number }) =>
  `${roundedText(systolic)}/${roundedText(diastolic)}`;

/** DEXCOM gives " (Dexcom)". */
export const brandSuffix = (brand?: string | null) => {
  const words = (brand ?? '').toLowerCase().split(/[^a-z0-9]+/);
  const name = words.map((word) => word.charAt(0).toUpperCase() + word.slice(1)).join(' ');
  return name && ` (${name})`;
};
