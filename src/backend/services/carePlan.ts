import { get, listOf, one, pageOf, post, service, standaloneService } from '../core/operation';
import {
  HealthConditionClass,
  HealthConditionRecommendResponseClass,
  Icd10BillableClass,
  IcdCodeConfigClass,
  PatientClassificationResultClass,
} from '../records/carePlan';

export const healthCondition = service('HealthCondition', '/v1/hv/health-condition', HealthConditionClass, {
  getRecommendDiseaseAndGoal: post('/recommend', 'healthConditionItems', one(HealthConditionRecommendResponseClass)),
});

export const icd10Billable = standaloneService('Icd10Billable', '/v1/hv/icd10-billables', {
  getAvailableIcd: post('/search', 'searchRequest', pageOf(Icd10BillableClass)),
});

export const icdCodeConfig = service('IcdCodeConfig', '/v1/hv/icd-code-configs', IcdCodeConfigClass, {
  getIcdCodeConfigs: get('', listOf(IcdCodeConfigClass)),
  classifyByIcdCode: post('/classify', 'request', one(PatientClassificationResultClass)),
});
