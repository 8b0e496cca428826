/*
 * Drives the generated services against a mocked fetch and compares what would go over the wire
 * with what the tables should give. Each case calls a service method, which builds address and
 * body and hands them to fetch; the test then reads the last recorded call. The mock is shared by
 * all tests and set up anew before each. The last tests go without requests: they check the query
 * builder and the factories that turn bodies into typed answers.
 */
import { BackendClient as client } from '../BackendClient';
import { buildQueryString } from './queryString';

const fetchMock = jest.fn();
/**
 * The body is given as text because sendHttp reads text and parses it by itself.
 */
const answerWith = (status: number, body: string) =>
  fetchMock.mockResolvedValue({ ok: status < 300, status, text: async () => body });

beforeEach(() => {
  globalThis.fetch = fetchMock;
  // A reset also drops the prepared answer, so answerWith has to come after it.
  fetchMock.mockReset();
  answerWith(200, '{"code":200}');
});

/**
 * Puts the last call into one line of verb, address and body. An absent body is left out, so a GET
 * reads "GET /v1/hv/server-info" without a trailing part.
 */
const lastRequest = () => {
  const [url, { method, body }] = fetchMock.mock.calls.at(-1);
  return [method, url, body].filter((part) => part !== undefined).join(' ');
};

const {
  billableTimeSegmentService,
  clinicAnalyticsService,
  fhirPatientService,
  insightsService,
  memoService,
  patientInsuranceService,
  patientService,
  serverInfoService,
  taskService,
  zoomService,
} = client;

// Each row holds a title, a call and the expected line. The calls are wrapped in functions so that
// they run inside the test, after the mock is ready.
test.each<[string, () => Promise<unknown>, string]>([
  ['insert', () => taskService.insert({ params: { document: { a: 1 } } }), 'POST /v1/hv/tasks {"a":1}'],
  ['insert of nothing', () => taskService.insert(), 'POST /v1/hv/tasks {}'],
  [
    'update merges the other members over the document',
    () => taskService.update({ params: { id: 'a', document: { name: 'x', b: 1 }, name: 'y' } }),
    'PUT /v1/hv/tasks/a {"name":"y","b":1}',
  ],
  ['search sends all', () => taskService.search({ params: { id: 1 } }), 'POST /v1/hv/tasks/search {"id":1}'],
  ['an own update', () => memoService.update({ params: { id: 7, request: { n: 1 } } }), 'PUT /v1/hv/memo/7 {"n":1}'],
  ['an own body', () => billableTimeSegmentService.insert({ params: { param: [1] } }), 'POST /v1/hv/billable-time [1]'],
  ['a missing body', () => memoService.insert({ params: { request: undefined } }), 'POST /v1/hv/memo'],
  [
    'a text as body',
    () => zoomService.createZoomMeeting({ params: { startTime: '9' } }),
    'POST /v1/hv/zoom/create "9"',
  ],
  ['no id in the path', () => serverInfoService.get(), 'GET /v1/hv/server-info'],
  ['an own path', () => patientInsuranceService.update({ params: { request: {} } }), 'PUT /v1/hv/insurance {}'],
  ['another base path', () => fhirPatientService.getPatient({ params: { memberId: 1 } }), 'GET //fhir/patients/1'],
  [
    'query parameters in the order of the table, 0 included, null left out',
    () => clinicAnalyticsService.updatePotentialPatientNum({ params: { number: 0, clinicId: 'c' } }),
    'PUT /v1/hv/clinic-analytics/potential-patient-num?clinicId=c&number=0 {}',
  ],
  ['no query', () => insightsService.getActiveRate({ params: { roleType: null } }), 'GET /v1/hv/insights/active-rate'],
  [
    'a list as one value',
    () => patientService.getVersionList({ params: { memberId: 'm', entities: ['A', 'B'] } }),
    'GET /v1/hv/patient/m/version-list?entities=A%2CB',
  ],
  [
    'an id that looks like a path',
    () => memoService.get({ params: { id: 'a/../b?c#d' } }),
    'GET /v1/hv/memo/a%2F..%2Fb%3Fc%23d',
  ],
  ['an address', () => memoService.delete({ baseUrl: 'http://h', params: { id: 1 } }), 'DELETE http://h/v1/hv/memo/1'],
])('%s', async (_, call, request) => {
  await call();
  expect(lastRequest()).toBe(request);
});

// Absent and empty values both become an empty segment, and percent encoding leaves ".." as it is.
// All three are refused while the address is built, before fetch is reached; as the method is
// async, the error arrives as a rejection.
test.each([undefined, '', '..'])('a path parameter of %p fails by its name, and nothing is sent', async (id) => {
  await expect(memoService.delete({ params: { id: id as string } })).rejects.toThrow('"id"');
  expect(fetchMock).not.toHaveBeenCalled();
});

test('a file goes as a part of a form, a text as it is', async () => {
  const photo = new Blob(['picture'], { type: 'image/png' });
  await client.employeeService.avatarUpload({ params: { id: 1, photo } });
  const [url, { body, headers }] = fetchMock.mock.calls[0];
  expect(url).toBe('/v1/hv/employees/1/avatar');
  expect((body as FormData).get('photo')).toMatchObject({ size: 7, type: 'image/png' });
  // No content type is set for a form, since fetch has to write it together with the boundary
  // between the parts.
  expect(headers).toBeUndefined();

  // A text is no file object, so the same kind of parameter lands in the query and the body stays
  // JSON.
  await client.fileManagerService.fileUpload({ params: { category: 'AVATAR', file: 'a b' } });
  expect(lastRequest()).toBe('PUT /v1/hv/file-manager/upload?category=AVATAR&file=a%20b {}');
});

test('an answer outside 200 to 299 fails with its status and body', async () => {
  answerWith(403, '{"code":403,"msg":"Staff only"}');
  await expect(memoService.get({ params: { id: 1 } })).rejects.toMatchObject({ status: 403, data: { code: 403 } });
  // This body is not JSON, so the error carries the plain text instead of a parsed object.
  answerWith(502, 'Bad gateway');
  await expect(memoService.get({ params: { id: 1 } })).rejects.toMatchObject({ status: 502, data: 'Bad gateway' });
});

// An empty list gives no pair at all, an empty text gives "empty=", and a list of two gives its
// name twice. The letter é takes two bytes in UTF-8 and so becomes %C3%A9.
test('a query string encodes all but letters, digits and four signs', () => {
  expect(buildQueryString([])).toBe('');
  expect(
    buildQueryString([
      { name: 'none', value: [] },
      { name: 'two', value: ['a', "!*'()"] },
      { name: 'é', value: '-._~' },
      { name: 'empty', value: '' },
    ]),
  ).toBe('?two=a&two=%21%2A%27%28%29&%C3%A9=-._~&empty=');
});

test('answers are built as the tables say', () => {
  const { createPatientGetPatientDeviceStatusObject, createMeasurementSearchObject } = client;
  expect(createPatientGetPatientDeviceStatusObject({ devices: [{ deviceId: 'd' }] }).devices?.[0].deviceId).toBe('d');
  const page = createMeasurementSearchObject({ code: 200, data: { content: [{ day: 'x' }] } }).data;
  expect(page?.content?.[0]).toBeInstanceOf(client.MeasurementClass);
  const job = client.createTranscribingJobGetTranscriptionJobObject({ data: { processedResult: [{ userId: 1 }] } });
  expect(job.data?.processedResult?.[0]).toBeInstanceOf(client.TranscribedLabResultClass);
  expect(client.createCgmGetCgmAuthObject({ data: 'address' }).data).toBe('address');
  // Null data is passed on as null and not wrapped in a record.
  expect(client.createTicketGetTicketListObject({ data: null }).data).toBeNull();
});
