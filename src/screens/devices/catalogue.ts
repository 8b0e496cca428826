import type { SupportedDevice } from '#/devices/knowledgeBase';
import { vitalGroupOfModel } from '#/devices/userDevicesRegistry';
import type { VitalGroup } from '#/vitals/measurementRecord';

const OMRON = 'BP7250';

/** The models that serve what the patient measures. The Omron monitor is only for those whose profile allows it. */
export function offeredDevices(models: SupportedDevice[], groups: VitalGroup[], extendDevices: unknown) {
  const withOmron = Array.isArray(extendDevices) && extendDevices.includes(OMRON);
  const isServed = (model: string) => groups.some(({ name }) => name === vitalGroupOfModel(model));
  return models.filter(({ model }) => isServed(model) && (model !== OMRON || withOmron));
}
