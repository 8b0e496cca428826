import { type Domain, Refused } from '../domain.ts';
import { consentsOf } from './consent.ts';
import { pushNotice } from './pushes.ts';

/** The care team's steps with an invited patient. */
export const enrolment: Domain = {
  moves: {
    Enrolment: [
      {
        name: 'enrolment-form',
        label: 'Send the consent form',
        run({ patient, services }) {
          consentsOf(patient).send();
          pushNotice(services, 'notifyConsentFormChanged');
        },
      },
      {
        name: 'enrol',
        label: 'Enrol in a programme',
        run({ patient, services }) {
          if (patient.enrolled) throw new Refused(`${patient.firstName} is enrolled already`);
          // What was kept for an invited patient stays: enrolling signs no form.
          consentsOf(patient);
          patient.enrolled = true;
          pushNotice(services, 'notifyProgramChanged');
        },
      },
    ],
  },
};
