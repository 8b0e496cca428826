/*
 * Signs patients in and out and lets them replace a forgotten password. REST and GraphQL check
 * credentials through the same function and share the text message codes, so a code requested
 * through one works in the other. Recovery has a fixed order: request a code, trade it for a
 * recovery token, then spend that token on a new password. Codes and recovery tokens are held in
 * memory and end with the process.
 */
import { type Domain, globalId, refusal, type Services, success } from '../domain.ts';
import { patientRecord } from '../patientRecord.ts';
import type { Patient } from '../patients.ts';
import { authKeyOf } from './chat/messagingService.ts';

/**
 * Covers two ways to sign in, a phone with its code or a name with its password, which is why
 * every field is optional.
 */
interface Credentials {
  usernameOrEmail?: string;
  password?: string;
  phone?: { number: string };
  otpCode?: string;
}

interface Account {
  username: string;
  authPhone: { number: string };
}

/**
 * Either the username or the email will do, in upper or lower case.
 */
const matches = ({ username, email }: Patient, name = '') =>
  [username, email].some((own) => own.toLowerCase() === name.toLowerCase());

/** Each code works once; a new one for the same purpose replaces the last. */
function textMessageCodes({ messages }: Services) {
  // The key joins purpose and phone, so a code for signing in cannot be redeemed for a recovery.
  const codes = new Map<string, string>();
  return {
    send(purpose: string, phone: string) {
      // The random part is 0 to 8999, so the code runs from 1000 to 9999 and has four digits: 0.5
      // gives 5500.
      const code = String(1000 + Math.floor(Math.random() * 9000));
      codes.set(`${purpose} ${phone}`, code);
      const text = `Your Halvora code is ${code}`;
      messages.push({ phone, text, code });
    },
    // `delete` runs only after a match and returns true, so the same step that accepts a code uses
    // it up. A wrong one leaves the stored code in place.
    redeem: (purpose: string, phone: string, code: string | undefined) =>
      code !== undefined && codes.get(`${purpose} ${phone}`) === code && codes.delete(`${purpose} ${phone}`),
  };
}

/**
 * Holds one set of codes per Services object, without keeping that object alive once nothing else
 * refers to it.
 */
const codesOf = new WeakMap<Services, ReturnType<typeof textMessageCodes>>();

/** The REST and the GraphQL form share them. */
function codesFor(services: Services) {
  const codes = codesOf.get(services) ?? textMessageCodes(services);
  codesOf.set(services, codes);
  return codes;
}

function signIn(services: Services, { usernameOrEmail, password, phone, otpCode }: Credentials) {
  const byPhone = services.patients.find((patient) => patient.phone === phone?.number);
  // A known phone number settles the matter by its code alone, and the password is not looked at.
  // Without a phone, or with an unknown one, the name and password decide.
  if (byPhone) return codesFor(services).redeem('sign-in', byPhone.phone, otpCode) ? byPhone : undefined;
  return services.patients.find((patient) => matches(patient, usernameOrEmail) && patient.password === password);
}

/**
 * Each call opens a session, so call it only once the credentials have been accepted.
 */
const sessionAnswer = (services: Services, patient: Patient) => ({
  sessionToken: services.openSession(patient),
  userInfo: patientRecord(patient),
  chatInfo: {
    authKey: authKeyOf(patient),
    publishKey: 'local-publish-key',
    subscribeKey: 'local-subscribe-key',
  },
});

/**
 * `open` mixes REST paths and GraphQL fields. Setting the new password belongs there because its
 * header carries a recovery token instead of a session. Both ways of logging out are absent and so
 * need a session.
 */
export const auth: Domain = {
  open: [
    '/auth/login',
    '/auth/send-otp',
    '/auth/send-recover-code',
    '/auth/verify-recover-code',
    '/auth/recover-password',
    'loginWithUsernameOrEmail',
    'sendOtpCode',
    'loginWithOtp',
  ],

  rest(routes, services) {
    const codes = codesFor(services);
    /** Who has passed the recovery code, by the token that allows them a new password. */
    const recovering = new Map<string, Patient>();
    // Name and phone have to belong to the same patient; one of them is not enough.
    const patientOf = ({ username, authPhone }: Account) =>
      services.patients.find((patient) => matches(patient, username) && patient.phone === authPhone.number);

    routes.post('/auth/login', async (context) => {
      const patient = signIn(services, await context.req.json());
      return patient ? success(context, sessionAnswer(services, patient)) : refusal(context, 403, 'Wrong credentials');
    });

    routes.post('/auth/send-otp', async (context) => {
      const { number } = await context.req.json<{ number: string }>();
      if (!services.patients.some(({ phone }) => phone === number)) return refusal(context, 404, 'Unknown number');
      codes.send('sign-in', number);
      return success(context);
    });

    routes.get('/auth/logout', (context) => {
      services.closeSession(context.req.header('x-session-token') ?? '');
      return success(context);
    });

    routes.post('/auth/send-recover-code', async (context) => {
      const patient = patientOf(await context.req.json());
      if (!patient) return refusal(context, 404, 'Unknown account');
      codes.send('recovery', patient.phone);
      return success(context);
    });

    routes.post('/auth/verify-recover-code', async (context) => {
      const { code, ...account } = await context.req.json<Account & { code: string }>();
      const patient = patientOf(account);
      if (!patient || !codes.redeem('recovery', patient.phone, code)) return refusal(context, 403, 'Wrong code');
      // Known only to `recovering` and never opened as a session, so it allows a new password and
      // nothing else.
      const sessionToken = `recovery-${crypto.randomUUID()}`;
      recovering.set(sessionToken, patient);
      return success(context, { sessionToken, userInfo: { id: patient.memberId } });
    });

    routes.post('/auth/recover-password', async (context) => {
      const token = context.req.header('x-session-token') ?? '';
      const { username, password } = await context.req.json<{ username: string; password: string }>();
      const patient = recovering.get(token);
      if (!patient || !matches(patient, username)) return refusal(context, 403, 'No recovery');
      patient.password = password;
      // Spends the token once the password is set. A refusal above returns earlier, so after a
      // mistyped name the same token can be tried again.
      recovering.delete(token);
      return success(context);
    });
  },

  graphql(services) {
    const session = (credentials: Credentials) => {
      const patient = signIn(services, credentials);
      // Failure is thrown here, where the REST route answers with a refusal.
      if (!patient) throw new Error('Wrong credentials');
      const { memberId, username } = patient;
      return { id: globalId(memberId), username, sessionToken: services.openSession(patient) };
    };
    return {
      loginWithUsernameOrEmail: (credentials) => session(credentials),
      sendOtpCode: ({ number }) => {
        if (!services.patients.some(({ phone }) => phone === number)) throw new Error('Unknown number');
        codesFor(services).send('sign-in', String(number));
        return true;
      },
      // `redeem` compares strictly with a stored string, so a code that arrives as the number 4821
      // has to become "4821" first.
      loginWithOtp: ({ otpCode, number }) => session({ phone: { number: String(number) }, otpCode: String(otpCode) }),
      logoutAndClearToken: ({ token }) => {
        services.closeSession(String(token));
        return true;
      },
    };
  },
};
