import { asReceived, get, listOf, one, pageOf, post, put, service } from '../core/operation';
import { FoodLogClass, SymptomLogClass } from '../records/dailyLog';

export const foodLog = service('FoodLog', '/v1/hv/food-log', FoodLogClass, {
  getFoodLogList: get('/list/{patientId}', listOf(FoodLogClass)),
  getLastFoodLog: get('/last-log/{patientId}', one(FoodLogClass)),
  getTotalFoodLogSize: get('/total-size/{patientId}', asReceived),
  rate: put('/{foodLogId}/rating', 'foodLogRatingInput', one(FoodLogClass)),
  addComment: post('/{foodLogId}/comment', 'foodLogCommentInput', one(FoodLogClass)),
});

export const symptomLog = service('SymptomLog', '/v1/hv/symptom-logs', SymptomLogClass, {
  getPatientSymptomLog: post('/list', 'searchRequest', pageOf(SymptomLogClass)),
});
