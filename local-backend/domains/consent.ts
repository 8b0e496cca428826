/*
 * Keeps each patient's consent forms and lets the app read, sign, list and delete them. A form
 * starts as INIT in the patient's binder and becomes SIGNED through the REST route or the GraphQL
 * mutation, which both work on the same binder. The latest form of a type is the one that counts,
 * so sending a new one asks for a signature again while older signed forms remain in the history.
 * A signed form's PDF is made when an answer first needs its link.
 */
import type { Context } from 'hono';
import { type Domain, globalId, originOf, refusal, type Services, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { type Patient, perPatient } from '../patients.ts';
import { textPdf } from '../pdf.ts';
import { utcText } from '../times.ts';
import { customizationOf } from './customization.ts';
import { linkTo, storeFile } from './files.ts';
import { pushNotice } from './pushes.ts';

type FormType = 'DEFAULT' | 'CLINIC_TERMINATED';

interface ConsentForm {
  id: string;
  formType: FormType;
  status: 'INIT' | 'SIGNED';
  /**
   * Null until the form is signed. Its first ten characters are the date printed in the PDF.
   */
  signatureAt: string | null;
  /** Who signed, and on which phone. */
  signature: Record<string, string> | null;
  /**
   * HTML, from CONTENT or from the caller. The PDF takes its text from here, with the tags
   * removed.
   */
  content: string;
  updatedConsent: boolean;
  consentTitle: string | null;
  consentSubTitle: string | null;
  batchSentConsent: boolean;
  enrolledBy: string | null;
}

/**
 * The Record type demands a text for each form type, so a new type can't be added without one.
 */
const CONTENT: Record<FormType, string> = {
  DEFAULT: `<h3>Remote care programme</h3>
<p>I agree to take part in the remote care programme of Pelbrook Family Clinic. My readings are sent to my care team,
who may call or write to me about them.</p>
<p>The programme does not replace emergency care. In an emergency I call 911.</p>
<p>I may end my participation at any time.</p>`,
  CLINIC_TERMINATED: '<h3>Going on alone</h3><p>My clinic has left the programme. I go on using the app by myself.</p>',
};

class ConsentBinder {
  readonly forms: ConsentForm[] = [];
  /** The reason with which the next signature is refused. */
  nextRefusal?: string;

  constructor(private readonly patient: Patient) {}

  /** Sends the patient a form to sign. */
  send(details: Partial<ConsentForm> = {}): ConsentForm {
    // The type is settled before the form is built because the default content depends on it. The
    // details are spread last and so override any default, which lets a form be sent already
    // signed.
    const formType = details.formType ?? 'DEFAULT';
    const form: ConsentForm = {
      id: `consent-${this.patient.memberId}-${this.forms.length + 1}`,
      formType,
      status: 'INIT',
      signatureAt: null,
      signature: null,
      content: CONTENT[formType],
      updatedConsent: false,
      consentTitle: null,
      consentSubTitle: null,
      batchSentConsent: false,
      enrolledBy: null,
      ...details,
    };
    this.forms.push(form);
    return form;
  }

  /**
   * The last form sent of this type, signed or not, or undefined if there is none.
   */
  current = (formType: FormType) => this.forms.filter((form) => form.formType === formType).at(-1);

  /**
   * Tells whether a form with this id was there to remove, so that the caller can report a missing
   * one.
   */
  remove(id: unknown) {
    const index = this.forms.findIndex((form) => form.id === id);
    if (index >= 0) this.forms.splice(index, 1);
    return index >= 0;
  }
}

/** A patient's consent forms; who is enrolled has signed, but for Nora. */
export const consentsOf = perPatient((patient) => {
  const binder = new ConsentBinder(patient);
  // A patient who is neither nora nor enrolled starts with an empty binder, so there is no current
  // form until one is sent.
  if (patient.username === 'nora') binder.send();
  else if (patient.enrolled) {
    const signature = { patientName: `${patient.firstName} ${patient.lastName}`, initials: '' };
    binder.send({ status: 'SIGNED', signatureAt: '2024-03-05T09:45:00', signature });
  }
  return binder;
});

function documentOf(services: Services, origin: string, { memberId }: Patient, form: ConsentForm) {
  // An unsigned form has no document, so callers get null for its link.
  if (form.status !== 'SIGNED') return null;
  const key = `SIGNATURE/${memberId}/${form.id}.pdf`;
  // Line breaks become spaces first because the dot in the next pattern doesn't match them.
  // Splitting at the tags also yields empty pieces: a heading followed by a paragraph gives '',
  // heading, '', paragraph, ''.
  const paragraphs = form.content.replaceAll('\n', ' ').split(/<[^>]*>/);
  // Wraps each piece into lines of at most 80 characters: one that isn't a space, then up to 79
  // more, ending before a space or at the end. Empty pieces match nothing and vanish.
  const lines = paragraphs.flatMap((paragraph) => paragraph.match(/\S.{0,79}(?=\s|$)/g) ?? []);
  const { patientName, initials } = form.signature ?? {};
  // Empty initials are filtered out, so no stray comma follows the name.
  const signed = `Signed by ${[patientName, initials].filter(Boolean).join(', ')} on ${form.signatureAt?.slice(0, 10)}`;
  // The PDF is built and stored only while no link exists for its key; later calls reuse the
  // stored file.
  if (!linkTo(services, origin, key)) {
    storeFile(services, key, textPdf([...lines, '', signed]).buffer, 'application/pdf');
  }
  return linkTo(services, origin, key);
}

/**
 * It names no formType, so send makes it a DEFAULT form, which then becomes the current one.
 */
const UPDATED_FORM = {
  updatedConsent: true,
  consentTitle: 'Updated Consent Form',
  consentSubTitle: 'Our terms have changed. Please read and sign them again.',
};

export const consent: Domain = {
  moves: {
    Consent: [
      {
        name: 'consent-updated',
        label: 'Send an updated form',
        run: ({ patient, services }) => {
          consentsOf(patient).send(UPDATED_FORM);
          pushNotice(services, 'notifyConsentFormChanged');
        },
      },
      {
        name: 'consent-refuse',
        label: 'Refuse the next signature',
        field: 'Reason',
        run: ({ patient, text }) => {
          consentsOf(patient).nextRefusal = text || 'This form can no longer be signed. Please ask your care team.';
        },
      },
    ],
  },

  rest(routes, services) {
    // Takes the signature out of what the app receives, then puts it back for documentOf, which
    // prints the signer's name.
    const answerOf = (context: Context, { signature: _, ...form }: ConsentForm) => {
      const url = documentOf(services, originOf(context), services.patientOf(context), { signature: _, ...form });
      return { ...form, memberId: services.patientOf(context).memberId, fileInfo: url && { url } };
    };

    routes.get('/patient/:memberId/consent-form', (context) => {
      const formType = (context.req.query('formType') ?? 'DEFAULT') as FormType;
      const form = consentsOf(services.patientOf(context)).current(formType);
      return success(context, form ? answerOf(context, form) : null);
    });

    routes.get('/patient/:memberId/consent-form/history', (context) => {
      // filter makes a new array, so the reverse below puts the newest first without disturbing
      // the binder's own order.
      const signed = consentsOf(services.patientOf(context)).forms.filter(({ status }) => status === 'SIGNED');
      return success(
        context,
        signed.reverse().map((form) => answerOf(context, form)),
      );
    });

    routes.put('/patient/:memberId/consent-form', async (context) => {
      const patient = services.patientOf(context);
      const { formType, userData } = await context.req.json<{
        formType: FormType;
        userData?: Record<string, string>;
      }>();
      const isAgreement = formType === 'CLINIC_TERMINATED';
      const binder = consentsOf(patient);
      // The CLINIC_TERMINATED form is created when first asked for. A DEFAULT form must have been
      // sent before, or the answer is 404.
      const form = binder.current(formType) ?? (isAgreement ? binder.send({ formType }) : undefined);
      if (!form) return refusal(context, 404, 'There is no form to sign');
      // For this form, a request without userData only fetches it, signed or not.
      if (!userData && isAgreement) return success(context, answerOf(context, form));
      // A name is needed for both types, initials only for the DEFAULT form.
      if (!userData?.patientName || !(userData.initials || isAgreement)) {
        return refusal(context, 400, 'The signature is incomplete');
      }
      // The refusal is read and cleared before it is used, so it strikes once. An incomplete
      // signature has already been turned away above and doesn't use it up.
      const { nextRefusal } = binder;
      binder.nextRefusal = undefined;
      if (nextRefusal) return refusal(context, 409, nextRefusal);
      Object.assign(form, { status: 'SIGNED', signatureAt: utcText(Date.now()), signature: userData });
      // The app's settings carry this status too, so it changes together with the signature.
      if (isAgreement) customizationOf(patient).patientClinicStatus = 'CLINIC_TERMINATED_AGREEMENT_SIGNED';
      return success(context, answerOf(context, form));
    });
  },

  graphql(services, patient, origin): Record<string, Resolver> {
    if (!patient) return {};
    const binder = consentsOf(patient);
    const record = (form: ConsentForm | undefined) =>
      form && {
        id: form.id,
        memberId: globalId(patient.memberId),
        fileUrl: documentOf(services, origin, patient, form),
        consent: form.status === 'SIGNED',
        content: form.content,
        signatureAt: form.signatureAt,
      };
    return {
      getPatientConsent: () => record(binder.current('DEFAULT')),
      // Adds a new unsigned form each time, even if the current one is signed.
      enrollPatientConsent: () => record(binder.send()),
      submitPatientConsent: ({ fileContent }) => {
        // Signs the current form, or a new one if the binder has none. The text that the app
        // submits replaces the form's content, so the PDF shows what was submitted.
        const form = binder.current('DEFAULT') ?? binder.send();
        const signature = { patientName: `${patient.firstName} ${patient.lastName}` };
        Object.assign(form, { status: 'SIGNED', signatureAt: utcText(Date.now()), content: fileContent, signature });
        return record(form);
      },
      deletePatientConsent: ({ id }) => {
        if (!binder.remove(id)) throw new Error('Consent not found');
        return true;
      },
    };
  },
};
