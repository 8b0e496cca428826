import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import type { VitalGroupName } from '#/vitals/measurementRecord';

/** How the device pages name and draw a group. The sensor under the skin has no picture. */
export const GROUP_LOOKS: { [K in VitalGroupName]?: { icon: string; device: string } } = {
  BG: { icon: 'icon_BG_Color', device: 'Blood Glucose' },
  BP: { icon: 'icon_BP_Color', device: 'Blood Pressure' },
  HS: { icon: 'icon_Weight_Color', device: 'Weight Scale' },
  PO: { icon: 'icon_BO_Color', device: 'Pulse Oximeter' },
  TM: { icon: 'icon_Temp_Color', device: 'Thermometer' },
  AM: { icon: 'iconexercise', device: 'Activity Monitor' },
};

export const GroupIcon = ({ group, size = 24 }: { group: VitalGroupName; size?: number }) => {
  const look = GROUP_LOOKS[group];
  return look ? <Icon name={look.icon} size={size} color={Colors.mainColor} /> : null;
};
