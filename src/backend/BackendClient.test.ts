/*
 * Checks the client library from the outside, through the names and prototypes on `BackendClient`,
 * without calling a back end. Name patterns sort the exports into kinds, whose counts must stay as
 * they are; further tests cover the order of hook names, the values of an enumeration and the
 * modules that the app's source may import. The types are checked by a function that is compiled
 * but not run.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { BackendClient } from './BackendClient';
import { RecordView } from './core/record';
import { valuesOf } from './enumerations/codes';

const exported = Object.entries(BackendClient) as [string, unknown][];
const named = (pattern: RegExp) => exported.filter(([name]) => pattern.test(name)).map(([, value]) => value);

type RecordClass = typeof RecordView;
const records = named(/Class$/) as RecordClass[];
/**
 * The first letter's case tells a service's class from its singleton: `RPMPatientReviewService` is
 * the class, `rPMPatientReviewService` its instance.
 */
const services = named(/^[A-Z].*Service$/) as RecordClass[];
/**
 * Classes also begin with a capital, but their `typeof` is 'function', which leaves the
 * enumerations.
 */
const enumerations = exported.filter(([name, value]) => /^[A-Z]/.test(name) && typeof value === 'object');

/** The fields that a record class adds to those of the exported class that it extends. */
function fieldsOf(record: RecordClass): string[] {
  // The record itself is left out, or the walk below would stop before its first step. Stopping at
  // the next exported class counts an inherited field once, where it is declared. Each record must
  // descend from `RecordView`; otherwise the walk would run past the end of the chain and throw.
  const bases = [RecordView, ...records].filter((other) => other !== record).map(({ prototype }) => prototype);
  const names = new Set<string>();
  for (let at = record.prototype; !bases.includes(at); at = Object.getPrototypeOf(at)) {
    for (const name of Object.getOwnPropertyNames(at)) names.add(name);
  }
  // `valueWithDefault` shortens to `value` and is skipped if `value` is there too. A name with
  // such an ending but no shorter partner counts as a field.
  const isFurtherAccessor = (name: string) => {
    const field = name.replace(/(WithDefault|IsIn)$/, '');
    return field !== name && names.has(field);
  };
  return [...names].filter((name) => name !== 'constructor' && !isFurtherAccessor(name));
}

test('exports everything of the back end, each under its own name', () => {
  // The kinds add up to the total: 464 records, 222 enumerations, 95 services, 95 singletons, 799
  // factories and 799 hooks make 2474. Two modules exporting the same name would overwrite each
  // other in the spread and lower a count. `slice(1)` drops `constructor`, the first own name of a
  // class prototype.
  expect({
    names: exported.length,
    records: records.length,
    fields: records.flatMap(fieldsOf).length,
    enumerations: enumerations.length,
    members: enumerations.flatMap(([, members]) => Object.getOwnPropertyNames(members)).length,
    services: services.length,
    singletons: named(/^(?!use).*Service$/).length - services.length,
    ownOperations: services.flatMap(({ prototype }) => Object.getOwnPropertyNames(prototype).slice(1)).length,
    factories: named(/^create.*Object$/).length,
    hooks: named(/^use/).length,
  }).toEqual({
    names: 2474,
    records: 464,
    fields: 3378,
    enumerations: 222,
    members: 1447,
    services: 95,
    singletons: 95,
    ownOperations: 458,
    factories: 799,
    hooks: 799,
  });
});

test('names the hooks of a service in the order of its operations, the standard ones last', () => {
  const hooksOf = (service: string) => Object.keys(BackendClient).filter((name) => name.startsWith(`use${service}`));
  expect(hooksOf('BillableTimeSegment')).toEqual([
    'useBillableTimeSegmentInsert',
    'useBillableTimeSegmentSearch',
    'useBillableTimeSegmentQueryDailyTimeSpent',
    'useBillableTimeSegmentSearchViewer',
    'useBillableTimeSegmentGet',
    'useBillableTimeSegmentUpdate',
    'useBillableTimeSegmentDelete',
  ]);
  expect(hooksOf('EmptyBase')).toEqual([]);
  expect(BackendClient.rPMPatientReviewService).toBeInstanceOf(BackendClient.RPMPatientReviewService);
});

test('an enumeration names its own fields beside its values', () => {
  const { VisitTypeEnum } = BackendClient;
  expect(VisitTypeEnum.shortName).toBe('shortName');
  expect(valuesOf(VisitTypeEnum)).toHaveLength(13);
  expect(valuesOf(VisitTypeEnum)).not.toContain('shortName');
});

test('the app imports nothing of the library but enumerations and the contexts', () => {
  const source = join(__dirname, '..');
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' }).filter(
    (file) => /\.tsx?$/.test(file) && !/^backend|\.test\./.test(file),
  );
  const imported = files.flatMap((file) => readFileSync(join(source, file), 'utf8').match(/#\/backend\/[\w/]+/g) ?? []);
  // Proves that the scan found imports at all; with an empty list the next check would pass
  // without testing anything.
  expect(imported).toContain('#/backend/enumerations/app');
  expect(imported.filter((module) => !/backend\/(enumerations\/|core\/context$)/.test(module))).toEqual([]);
});

// The type check reads this, nobody runs it: each mistake must stay an error.
function useMistakes() {
  // @ts-expect-error a misspelt hook
  BackendClient.useCgmGetPatientCgmDatas;
  // @ts-expect-error a missing path parameter
  BackendClient.useCgmGetPatientCgmData({ params: { startDate: '2026-03-04' } });
  // @ts-expect-error no parameters at all
  BackendClient.useCgmGetPatientCgmData();
  // This call has no expected error, so it must compile, as must the typed `value` below it.
  const { dataObj } = BackendClient.useCgmGetPatientCgmData({ params: { memberId: 'm1', interval: 'DAILY' } });
  const value: number | undefined = dataObj?.data?.data?.[0].valueWithDefault;
  // @ts-expect-error a wrong field
  dataObj?.data?.data?.[0].reading;
  const { send } = BackendClient.useMemoInsert();
  send({ params: { request: {} } });
  // @ts-expect-error a body under another name
  send({ params: { document: {} } });
  const patient = new BackendClient.PatientClass({});
  patient.riskLevelIsIn(['HIGH_RISK']);
  // @ts-expect-error a code of another enumeration
  patient.riskLevelIsIn(['HIGH']);
  return value;
}
// Counts as a use of the function, which nothing calls.
void useMistakes;
