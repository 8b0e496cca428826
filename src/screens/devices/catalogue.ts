import type { SupportedDevice } from '#/devices/knowledgeBase';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';

const MODELS: Record<VitalGroupName, string[]> = {
  BG: ['QA7', 'QC6'],
  BP: ['RD6'],
  HS: ['WL4', 'WL6'],
  PO: ['XP7'],
  TM: ['YT9C'],
  AM: ['ZA8'],
  CGM: ['Dexcom', 'Freestyle_Libre'],
};

const OMRON = 'BP7250';

/** The models that serve what the patient measures. The Omron monitor is only for those whose profile allows it. */
export function offeredDevices(models: SupportedDevice[], groups: VitalGroup[], extendDevices: unknown) {
  const withOmron = Array.isArray(extendDevices) && extendDevices.includes(OMRON);
  const offered = groups.flatMap(({ name }) => (name === 'BP' && withOmron ? [...MODELS.BP, OMRON] : MODELS[name]));
  return models.filter(({ model }) => offered.includes(model));
}
