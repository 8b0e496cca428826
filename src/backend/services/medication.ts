/*
 * Adds removal, dictionary search and the log of taken doses to the medication service. Reading
 * and writing that log both need memberId in the path; reading also takes scheduledTs in the
 * query.
 */
import { asReceived, get, pageOf, post, service } from '../core/operation';
import { MedicationClass } from '../records/medication';
import { MedicationDictionaryItemClass } from '../records/task';

export const medication = service('Medication', '/v1/hv/medication', MedicationClass, {
  deleteMedication: post('/remove-medication', 'request', asReceived),
  searchDictionary: post('/dictionary/search', 'request', pageOf(MedicationDictionaryItemClass)),
  getReminderLogList: get('/{memberId}/taking-log/list?scheduledTs', asReceived),
  logMedicationTaking: post('/{memberId}/taking-log', 'request', asReceived),
});
