/** A patient's account. What a domain remembers of a patient lies with the domain (`perPatient`). */
export interface Patient {
  memberId: string;
  username: string;
  password: string;
  phone: string;
  firstName: string;
  lastName: string;
  birthday: string;
  gender: 'F' | 'M';
  email: string;
  /** Invited, but not in a programme yet. */
  enrolled: boolean;
  /** A line on who they are, shown beside the phone. */
  about: string;
}

/** The password of every seeded patient. */
export const DEMO_PASSWORD = 'halvora-demo';

type Details = Partial<Patient> & Pick<Patient, 'about'>;

const patient = (memberId: string, username: string, names: string, birthday: string, details: Details): Patient => {
  const [firstName, lastName] = names.split(' ');
  return {
    memberId,
    username,
    password: DEMO_PASSWORD,
    phone: `55501000${memberId.slice(-2)}`,
    firstName,
    lastName,
    birthday,
    gender: 'F',
    email: `${username}@example.com`,
    enrolled: true,
    ...details,
  };
};

export const seedPatients = (): Patient[] => [
  patient('1001', 'maria', 'Maria Lopez', '1961-04-12', {
    about: 'Diabetes and high blood pressure: half a year of readings, chat, meals and symptoms. Start here.',
  }),
  patient('1002', 'james', 'James Carter', '1954-09-30', {
    about: 'Measures his blood pressure and his weight.',
    gender: 'M',
  }),
  patient('1003', 'linh', 'Linh Tran', '1972-01-05', { about: 'Invited, but not enrolled yet.', enrolled: false }),
  patient('1004', 'omar', 'Omar Haddad', '1958-06-21', {
    about: 'Enrolled, but has added no device yet.',
    gender: 'M',
  }),
  patient('1010', 'nora', 'Nora Quinn', '1966-11-02', {
    about: 'Has not signed the consent form yet; new rewards wait for her.',
  }),
  patient('1005', 'edith', 'Edith Palmer', '1941-02-17', {
    about: 'Uses the simple layout.',
  }),
  patient('1007', 'ruth', 'Ruth Adler', '1939-10-04', {
    about: 'Finds small print hard to read: a message from her care team leads her to the text sizes.',
  }),
  patient('1006', 'tom', 'Tom Becker', '1963-08-09', {
    about: 'Discharged three weeks ago: he can read, but not measure.',
    gender: 'M',
  }),
  patient('1045', 'selma', 'Selma Ortiz', '1957-05-26', {
    about: 'In self mode: her clinic has left the programme, and she buys her own supplies.',
  }),
  patient('1015', 'sofia', 'Sofia Marin', '1975-03-14', {
    about: 'Measures her blood sugar with the Bluetooth meter.',
  }),
  patient('1016', 'ken', 'Ken Watts', '1952-12-01', {
    about: 'Has the audio-jack meter: the QA7 scenes plug it in.',
    gender: 'M',
  }),
  patient('1017', 'hana', 'Hana Sato', '1968-07-19', { about: 'Types her blood sugar in by hand.' }),
  patient('1018', 'dana', 'Dana Whitfield', '1980-10-23', { about: 'Has worn a glucose sensor for two weeks.' }),
  patient('1019', 'eli', 'Eli Stone', '1977-04-03', {
    about: 'Wears a glucose sensor, not linked to the app yet.',
    gender: 'M',
  }),
  patient('1020', 'grace', 'Grace Okafor', '1959-01-28', {
    about: 'Has a scale, an oximeter, a thermometer and an Omron monitor.',
  }),
  patient('1021', 'henry', 'Henry Kowalski', '1970-09-11', {
    about: 'Types in his weight, oxygen and temperature.',
    gender: 'M',
  }),
  patient('1025', 'paula', 'Paula Reyes', '1964-06-07', {
    about: 'Not enrolled yet; her first video visit begins in twenty minutes.',
    enrolled: false,
  }),
  patient('1026', 'iris', 'Iris Bauer', '1956-03-30', {
    about: 'Has her initial visit in four minutes. The older back end offers her the health screening.',
  }),
  patient('1030', 'vera', 'Vera Lindqvist', '1950-08-15', { about: 'Her video visit begins in three minutes.' }),
  patient('1031', 'rosa', 'Rosa Delgado', '1962-12-20', {
    about: 'Has a new monthly report, and has missed a video visit.',
  }),
  patient('1046', 'petra', 'Petra Vance', '1969-02-08', {
    about: 'With the older back end, her clinic hands out supplies itself.',
  }),
  patient('1050', 'wendy', 'Wendy Brooks', '1973-05-05', {
    about: 'Is offered exercise tracking; has logged no meal or symptom yet.',
  }),
  patient('1051', 'walter', 'Walter Novak', '1955-10-16', {
    about: 'Has tracked his steps for half a year; switching Exercise Tracking off and on connects this phone.',
    gender: 'M',
  }),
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
