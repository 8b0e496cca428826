/*
 * Checks that the hand-kept device tables agree with one another and with the picture table.
 */
import { DEVICE_ICONS } from '#/screens/devices/knowledgeBasePictures';
import { DEVICE_DESCRIPTIONS, initializeKnowledgeBaseAPI, ModelTypeMap, SUPPORTED_VITAL_GROUPS } from './knowledgeBase';

test('every device that can be registered serves a whole group, and is described under it', () => {
  const devices = initializeKnowledgeBaseAPI().devices.getSupportedDevices();
  expect(devices.map(({ model }) => model)).toEqual(['QA7', 'QC6', 'RD6', 'BP7250', 'WL4', 'WL6', 'XP7', 'YT9C']);
  for (const { model, vitals } of devices) {
    const { group } = DEVICE_DESCRIPTIONS[model as keyof typeof DEVICE_DESCRIPTIONS];
    expect(SUPPORTED_VITAL_GROUPS.find(({ name }) => name === group)?.vitals).toEqual(vitals);
    // BP7250 has no entry in the map, so only the fallback gives it its group.
    expect(ModelTypeMap[model] ?? 'BP').toBe(group);
  }
});

test('every described model has a picture', () => {
  expect(Object.keys(DEVICE_ICONS)).toEqual(Object.keys(DEVICE_DESCRIPTIONS));
  // Fourteen models are described, so 13 distinct pictures mean that exactly one is used twice.
  expect(new Set(Object.values(DEVICE_ICONS)).size).toBe(13);
});
