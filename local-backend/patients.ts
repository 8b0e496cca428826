/** A patient's account. What a domain remembers of a patient lies with the domain (`perPatient`). */
export interface Patient {
  memberId: string;
  username: string;
  password: string;
  phone: string;
  firstName: string;
  lastName: string;
  birthday: string;
  gender: 'FEMALE' | 'MALE';
  email: string;
  /** Invited, but not in a programme yet. */
  enrolled: boolean;
  /** A line on who they are, shown beside the phone. */
  about: string;
}

/** The password of every seeded patient. */
export const DEMO_PASSWORD = 'halvora-demo';

type Details = Partial<Patient> & Pick<Patient, 'about'>;

const patient = (memberId: string, username: string, names: string, details: Details): Patient => {
  const [firstName, lastName] = names.split(' ');
  return {
    memberId,
    username,
    password: DEMO_PASSWORD,
    phone: `55501000${memberId.slice(-2)}`,
    firstName,
    lastName,
    birthday: '1961-04-12',
    gender: 'FEMALE',
    email: `${username}@example.com`,
    enrolled: true,
    ...details,
  };
};

export const seedPatients = (): Patient[] => [
  patient('1001', 'maria', 'Maria Lopez', { about: 'In the programme, with half a year of readings.' }),
  patient('1002', 'james', 'James Carter', {
    about: 'In the programme; measures his blood pressure twice a day.',
    birthday: '1954-09-30',
    gender: 'MALE',
  }),
  patient('1003', 'linh', 'Linh Tran', {
    about: 'Invited, but not enrolled yet.',
    birthday: '1972-01-05',
    enrolled: false,
  }),
  patient('1004', 'omar', 'Omar Haddad', { about: 'In the programme.', birthday: '1958-06-21', gender: 'MALE' }),
  patient('1020', 'grace', 'Grace Okafor', {
    about: 'Has a WL4 scale, an oximeter, a thermometer and an Omron monitor.',
  }),
  patient('1021', 'henry', 'Henry Novak', { about: 'Types in his weight, oxygen and temperature.', gender: 'MALE' }),
  patient('1025', 'paula', 'Paula Reyes', {
    about: 'Not enrolled yet; her first video visit begins in twenty minutes.',
    enrolled: false,
  }),
  patient('1026', 'iris', 'Iris Bauer', {
    about: 'Has her initial visit in four minutes. The older back end offers her the health screening.',
  }),
  patient('1030', 'vera', 'Vera Lindqvist', { about: 'Her video visit begins in three minutes.' }),
  patient('1031', 'rosa', 'Rosa Delgado', { about: 'Has a new monthly report, and has missed a video visit.' }),
  patient('1010', 'nora', 'Nora Quinn', { about: 'Has not signed the consent form yet; new rewards wait for her.' }),
  patient('1045', 'selma', 'Selma Ortiz', { about: 'Her clinic has left the programme: she buys her own supplies.' }),
  patient('1046', 'petra', 'Petra Vance', { about: 'With the older back end, her clinic hands out supplies itself.' }),
  patient('1050', 'wendy', 'Wendy Brooks', {
    about: 'Is offered exercise tracking; has logged no meal or symptom yet.',
  }),
  patient('1051', 'walter', 'Walter Novak', {
    about: 'Has tracked his steps for half a year; switching Exercise Tracking off and on connects this phone.',
    gender: 'MALE',
  }),
  patient('1015', 'sofia', 'Sofia Marin', { about: 'Measures her blood sugar with the Bluetooth meter.' }),
  patient('1016', 'ken', 'Ken Watts', {
    about: 'Has the audio-jack meter: the QA7 scenes plug it in.',
    gender: 'MALE',
  }),
  patient('1017', 'hana', 'Hana Novak', { about: 'Types her blood sugar in by hand.' }),
  patient('1018', 'dana', 'Dana Brooks', { about: 'Has worn a glucose sensor for two weeks.' }),
  patient('1019', 'eli', 'Eli Stone', { about: 'Wears a glucose sensor, not linked to the app yet.', gender: 'MALE' }),
];

/** Data that belongs to another record (a patient, a back end), made when first asked for. */
export function keptFor<Owner extends object, T>(create: (of: Owner) => T) {
  const kept = new WeakMap<Owner, T>();
  return (of: Owner): T => {
    let data = kept.get(of);
    if (data === undefined) {
      data = create(of);
      kept.set(of, data);
    }
    return data;
  };
}

/** Data that a domain keeps for each patient. */
export const perPatient = <T>(create: (patient: Patient) => T) => keptFor(create);

/** Random numbers that are the same in every run. */
export function seededRandom(seed: number) {
  let state = seed;
  return () => {
    state = (state * 1_664_525 + 1_013_904_223) % 4_294_967_296;
    return state / 4_294_967_296;
  };
}
