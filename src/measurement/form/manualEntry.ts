import { MonitorMethodEnum } from '#/backend/enumerations/app';
import type { VitalGroupName } from '#/vitals/measurementRecord';

interface Circumstances {
  isHV: boolean;
  deviceList: { vitalType?: string | null; monitorMethod?: string | null }[];
  program?: { manualInputEnable?: boolean | null; manualInputEnabledTaskTypes?: string[] | null };
}

/** The patient types the group's reading in: because of the device they have, or because the programme allows it. */
export function isEnteredByHand(group: VitalGroupName, { isHV, deviceList, program }: Circumstances): boolean {
  if (group === 'AM') return false;
  const device = deviceList.find(({ vitalType }) => vitalType === group);
  return (
    (isHV && device?.monitorMethod === MonitorMethodEnum.MANUALLY_INPUT) ||
    (group === 'BG' && program?.manualInputEnable === true) ||
    (program?.manualInputEnabledTaskTypes ?? []).includes(group)
  );
}
