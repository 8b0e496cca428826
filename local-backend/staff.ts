/** The people who look after every seeded patient. */
export interface Employee {
  id: string;
  title: string;
  firstName: string;
  lastName: string;
  /** As their part in a visit is named. */
  role: 'MD' | 'CA' | 'RD_HC';
  roles: string[];
  avatar: { fileKey: string };
}

const employee = (id: string, names: string, title: string, role: Employee['role'], roles: string[]): Employee => {
  const [firstName, lastName] = names.split(' ');
  return { id, title, firstName, lastName, role, roles, avatar: { fileKey: `AVATAR/staff/${id}.svg` } };
};

export const DOCTOR = employee('501', 'Helen Park', 'MD', 'MD', ['PROVIDER']);
export const CLINICAL_ASSISTANT = employee('502', 'Daniel Ruiz', 'CA', 'CA', ['CA']);
export const DIETITIAN = employee('503', 'Amy Chen', 'RD', 'RD_HC', ['RD', 'HC']);
export const STAFF = [DOCTOR, CLINICAL_ASSISTANT, DIETITIAN];

export const CLINIC = { id: '301', businessName: 'Pelbrook Family Clinic', nickName: 'Pelbrook' };

export const fullName = ({ firstName, lastName }: { firstName: string; lastName: string }) =>
  `${firstName} ${lastName}`;

const COLOURS: Record<string, string> = { '501': '#3177C9', '502': '#2E9E7B', '503': '#C9713C' };

/** A portrait for the lists that show one. */
export const portraitOf = ({ id, firstName, lastName }: Employee) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="${COLOURS[id]}"/>
  <text x="48" y="60" font-family="sans-serif" font-size="34" fill="#fff" text-anchor="middle">${firstName[0]}${lastName[0]}</text>
</svg>`;
