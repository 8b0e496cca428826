import { gql } from './transport/graphql';
import type { GraphQLDocument } from './transport/graphqlRequest';

/** What the list asks of each group's readings, and of the results around them. A value comes whole, with its unit. */
const LIST_FIELDS = {
  BP: {
    measure: `systolic_blood_pressure diastolic_blood_pressure heart_rate
      arrhythmia hadMedicine triageLevel measureIndex`,
  },
  BG: {
    measure: 'blood_glucose beforeMeal mealType hadMedicine hadActivity hadInsulin moodTags',
    result: 'schedule { beforeMeal mealType } threshold { measure unit range }',
  },
  HS: { measure: 'body_weight body_weight_change' },
  PO: { measure: 'blood_oxygen heart_rate perfusion_index' },
  TM: { measure: 'body_temperature' },
  EXERCISE: { measure: 'steps details { startTime endTime steps }' },
} satisfies Record<string, { measure: string; result?: string }>;

export type ResultGroup = keyof typeof LIST_FIELDS;

const listOf = (group: ResultGroup, { measure, result = '' }: { measure: string; result?: string }) =>
  gql(`
    query resultList($page: Int, $count: Int, $filters: ResultListOpts!) {
      resultList(page: $page, count: $count, filters: $filters) {
        data {
          id date timezone type severity ${result}
          measure { id date timezone type user_notes manualInput ... on ${group}Measure { ${measure} } }
        }
        pageInfo { total lastPage }
      }
    }
  `);

export const RESULT_LISTS = Object.fromEntries(
  Object.entries(LIST_FIELDS).map(([group, fields]) => [group, listOf(group as ResultGroup, fields)]),
) as Record<ResultGroup, GraphQLDocument>;

export const isResultGroup = (name: string): name is ResultGroup => Object.hasOwn(RESULT_LISTS, name);

/** A mutation whose field takes arguments named like its variables. */
function mutationOf(operation: string, field: string, variables: Record<string, string>, selection: string) {
  const names = Object.keys(variables);
  const declared = names.map((name) => `$${name}: ${variables[name]}`).join(', ');
  const passed = names.map((name) => `${name}: $${name}`).join(', ');
  return gql(`mutation ${operation}(${declared}) { ${field}(${passed}) { ${selection} } }`);
}

const STORED = 'id type resultId';
const EVERY_UPLOAD = {
  date: 'Date!',
  timezone: 'String!',
  deviceAddress: 'String',
  auditInfo: 'AuditInfo',
};
const READING = { ...EVERY_UPLOAD, notes: 'String', manualInput: 'Boolean', point: 'Boolean' };

interface Upload {
  field: string;
  document: GraphQLDocument;
}

const upload = (operation: string, field: string, variables: Record<string, string>, selection = STORED): Upload => ({
  field,
  document: mutationOf(operation, field, variables, selection),
});

export const UPLOADS: Record<ResultGroup, Upload> = {
  BG: upload('submitBg', 'insertBG', {
    ...READING,
    glucose: 'BGValue!',
    beforeMeal: 'Boolean',
    mealType: 'BGMealType',
    deviceModel: 'BGDeviceModel',
    hadMedicine: 'Boolean',
    hadActivity: 'Boolean',
    hadInsulin: 'Boolean',
    moodTags: '[String]',
  }),
  BP: upload('submitBp', 'insertBP', {
    ...READING,
    systolic: 'BPValue!',
    diastolic: 'BPValue!',
    heartrate: 'HRValue',
    arrhythmia: 'Boolean',
    deviceModel: 'BPDeviceModel',
    wavelet: '[Int]',
    hadMedicine: 'Boolean',
    triageLevel: 'TriageLevel',
    measureIndex: 'Int',
    refMeasurementId: 'EID',
  }),
  HS: upload('submitHs', 'insertHS', { ...READING, weight: 'HSValue!', deviceModel: 'HSDeviceModel' }),
  PO: upload('submitPo', 'insertPO', {
    ...READING,
    bloodOxygen: 'POValue!',
    deviceModel: 'PODeviceModel',
    heartrate: 'HRValue',
    perfusionIndex: 'PIValue',
  }),
  TM: upload('submitTm', 'insertTM', { ...READING, bodyTemperature: 'TMValue!', deviceModel: 'TMDeviceModel' }),
  EXERCISE: upload(
    'insertEXERCISE',
    'insertEXERCISE',
    { ...EVERY_UPLOAD, steps: 'STEPValue!', details: '[StepDetailInput]', deviceModel: 'String' },
    'id type',
  ),
};

const editResult = (variables: Record<string, string>) =>
  mutationOf('editResult', 'editResult', { id: 'EID!', ...variables }, 'id');

export const EDIT_NOTES = mutationOf(
  'editMeasurementNotes',
  'editMeasurementNotes',
  { id: 'EID!', user_notes: 'String!' },
  'id user_notes',
);
export const EDIT_MEAL = editResult({ beforeMeal: 'Boolean', mealType: 'String' });
export const EDIT_MOODS = editResult({
  hadMedicine: 'Boolean',
  hadActivity: 'Boolean',
  hadInsulin: 'Boolean',
  moodTags: '[String]',
});
export const EDIT_MEDICINE = editResult({ hadMedicine: 'Boolean' });
export const EDIT_TIME = editResult({ date: 'Date' });
export const EDIT_STEPS = mutationOf(
  'editEXERCISE',
  'editEXERCISE',
  { id: 'EID!', steps: 'STEPValue!', details: '[StepDetailInput]' },
  'id',
);
export const CREATE_DEVICE_ERROR = mutationOf(
  'createDeviceError',
  'createDeviceError',
  { memberId: 'EID', deviceType: 'String', errorCode: 'String', description: 'String' },
  'id',
);
