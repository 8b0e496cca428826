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
}

/** The password of every seeded patient. */
export const DEMO_PASSWORD = 'halvora-demo';

const patient = (memberId: string, username: string, names: string, details: Partial<Patient> = {}): Patient => {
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
  patient('1001', 'maria', 'Maria Lopez'),
  patient('1002', 'james', 'James Carter', { birthday: '1954-09-30', gender: 'MALE' }),
  patient('1003', 'linh', 'Linh Tran', { birthday: '1972-01-05', enrolled: false }),
  patient('1004', 'omar', 'Omar Haddad', { birthday: '1958-06-21', gender: 'MALE' }),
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
