/*
 * Runs offeredDevices on the supported devices of the knowledge base itself and compares model
 * names, order included.
 */
import { initializeKnowledgeBaseAPI } from '#/devices/knowledgeBase';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_CGM } from '#/vitals/vitalGroups';
import { offeredDevices } from './catalogue';

const models = initializeKnowledgeBaseAPI().devices.getSupportedDevices();

// Null allows no BP7250, just as an empty list does. In the last row BP7250 is allowed, yet its
// group is not measured, so nothing is offered.
test.each([
  [[VITAL_GROUP_BP], [], ['RD6']],
  [[VITAL_GROUP_BP], ['BP7250'], ['RD6', 'BP7250']],
  [[VITAL_GROUP_BP, VITAL_GROUP_BG], null, ['QA7', 'QC6', 'RD6']],
  [[VITAL_GROUP_CGM], ['BP7250'], []],
])('who measures %j, with %j, can add %j', (groups, extendDevices, offered) => {
  expect(offeredDevices(models, groups, extendDevices).map(({ model }) => model)).toEqual(offered);
});
