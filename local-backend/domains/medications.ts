/*
 * Keeps each patient's prescriptions and answers to medication reminders, and works out which
 * doses are still open. Nothing marks a prescription as ended: its end date is compared with the
 * clock at each request, and that sorts it into the current or the discontinued list. Due doses
 * aren't stored either; they are the current prescriptions minus those that the taking log names
 * for the same time.
 */
import { type Domain, listPage, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { type Patient, perPatient } from '../patients.ts';
import { DAY } from '../times.ts';

interface Prescription {
  id: string;
  name: string;
  /** The way it is taken. */
  type: string;
  dosage: string;
  instruction: string;
  frequency: string;
  status: string;
  active: boolean;
  /** Milliseconds. */
  startDate: number;
  /**
   * Null means that no end is set, so the prescription stays current.
   */
  endDate: number | null;
  note: string;
}

const tablet = (name: string, dosage: string, frequency: string, instruction: string) => ({
  name,
  dosage,
  frequency,
  instruction,
});

/**
 * Found by username; a patient without an entry starts with no prescriptions. The order matters:
 * the first starts 120 days ago, the second 150 and the third 180, which puts the newest on top.
 */
const CABINETS: Record<string, ReturnType<typeof tablet>[]> = {
  maria: [
    tablet('Metformin', '500 mg', 'BID', 'WITH_MEAL'),
    tablet('Lisinopril', '10 mg', 'QD', 'UPON_WAKING'),
    tablet('Atorvastatin', '20 mg', 'QD', 'AT_BEDTIME'),
  ],
  james: [tablet('Amlodipine', '5 mg', 'QD', 'UPON_WAKING'), tablet('Hydrochlorothiazide', '25 mg', 'QD', 'WITH_MEAL')],
};

const prescriptionOf = (medicine: ReturnType<typeof tablet>, id: string, startDate: number): Prescription => ({
  ...medicine,
  id,
  type: 'ORAL',
  status: 'TAKING',
  active: true,
  startDate,
  endDate: null,
  note: '',
});

/** What the care team has prescribed, newest first. */
export const prescriptionsOf = perPatient(({ username, memberId }) =>
  (CABINETS[username] ?? []).map((medicine, index) =>
    prescriptionOf(medicine, btoa(`medications:${memberId}-${index + 1}`), Date.now() - (120 + 30 * index) * DAY),
  ),
);

const hasEnded = ({ endDate }: Prescription) => endDate !== null && endDate <= Date.now();

const listOf = (patient: Patient, ended: boolean) =>
  prescriptionsOf(patient).filter((prescription) => hasEnded(prescription) === ended);

interface TakenDose {
  medicationId: string;
  scheduledTs: number;
  status: string;
}

/** The patient's answers to medication reminders. */
export const takingLogOf = perPatient((): TakenDose[] => []);

/** The doses of one time that the patient hasn't answered, by that time. */
function dueDoses(patient: Patient, scheduledTs: number) {
  // Any status counts as an answer. It covers one time alone, so answering the morning dose leaves
  // the evening dose open.
  const isAnswered = (id: string) =>
    takingLogOf(patient).some((dose) => dose.medicationId === id && dose.scheduledTs === scheduledTs);
  const due = listOf(patient, false)
    .filter(({ id }) => !isAnswered(id))
    .map(({ id, name, dosage, type }) => ({
      medicationId: id,
      medicationName: name,
      dosage,
      type,
      medicationTypes: [],
      scheduledTs,
    }));
  // With nothing due the answer is an empty object, not a time with an empty list.
  return due.length > 0 ? { [scheduledTs]: due } : {};
}

export const medications: Domain = {
  moves: {
    'Care plan': [
      {
        name: 'prescribe',
        label: 'Prescribe a medication',
        field: 'Name',
        run({ patient, text }) {
          const list = prescriptionsOf(patient);
          // Three prescriptions make the next number 4. Ids stay distinct as long as ended
          // prescriptions remain in the list.
          const id = btoa(`medications:${patient.memberId}-${list.length + 1}`);
          list.unshift(prescriptionOf(tablet(text || 'Aspirin', '81 mg', 'QD', 'WITH_MEAL'), id, Date.now()));
        },
      },
    ],
  },

  rest(routes, { patientOf }) {
    routes.post('/patient/medication-list/search', (context) => {
      const patient = patientOf(context);
      return success(context, {
        prescribedMedications: listOf(patient, false),
        discontinuedMedications: listOf(patient, true),
      });
    });
    routes.get('/medication/:memberId/taking-log/list', (context) => {
      const patient = patientOf(context);
      // The log is compared strictly by number, so the text from the query has to be converted.
      return success(context, dueDoses(patient, Number(context.req.query('scheduledTs'))));
    });
    routes.post('/medication/:memberId/taking-log', async (context) => {
      const patient = patientOf(context);
      // One request can answer several doses. The same answer sent twice is stored twice, which
      // changes nothing for what is due.
      takingLogOf(patient).push(...(await context.req.json<TakenDose[]>()));
      return success(context);
    });
  },

  graphql(_services, patient): Record<string, Resolver> {
    if (!patient) return {};
    return {
      medicationList: (args) => listPage(listOf(patient, false), args, (prescription) => prescription),
      // Searches ended prescriptions too, unlike the list above.
      getMedication: ({ id }) => prescriptionsOf(patient).find((prescription) => prescription.id === id) ?? null,
    };
  },
};
