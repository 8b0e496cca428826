/*
 * Keeps uploaded bytes in memory and hands them out through links that carry a random signature.
 * Bytes arrive either straight through the REST upload, or through a form that a GraphQL resolver
 * issues first and that the storage routes then accept. Both ways end in storeFile, under a key
 * made by placeFor. Records of shared files and insurance cards hold just that key; the link is
 * worked out anew for each answer, so it is null until the upload has arrived.
 */
import { type Context, Hono } from 'hono';
import { type Domain, globalId, listPage, originOf, refusal, type Services, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { keptFor, type Patient, perPatient } from '../patients.ts';
import { post } from './chat/conversation.ts';

interface StoredFile {
  content: ArrayBuffer;
  type: string;
  /** Whoever has a link with it may read the file. */
  signature: string;
}

const kept = keptFor((_services: Services) => ({
  files: new Map<string, StoredFile>(),
  /** The place that each upload form is good for, by the form's policy. */
  forms: new Map<string, string>(),
}));

/** A key names its patient in second place. Two files of one name lie side by side: each has a folder of its own. */
const placeFor = (patient: Patient, folder: string, fileName: string) =>
  `${folder.replaceAll('/', '_')}/${patient.memberId}/${crypto.randomUUID()}/${fileName}`;

/** Whether something that a patient sent holds, at any depth, the key of another patient's file. */
export function namesForeignFile(sent: unknown, patient: Patient, services: Services): boolean {
  // Arrays and objects are searched value by value. Everything else, null included, goes on to the
  // test of its text.
  if (typeof sent === 'object' && sent) {
    return Object.values(sent).some((each) => namesForeignFile(each, patient, services));
  }
  // In "FOOD_LOG/12/…/a.png" the owner is 12. This works because placeFor turns slashes in the
  // folder into underscores, so the member's id always follows the first slash.
  const owner = /^[^/]*\/(\d+)\//.exec(String(sent))?.[1];
  // Text that isn't shaped like a key leaves the owner undefined, which matches no patient. A
  // number that belongs to no patient isn't foreign either.
  return owner !== patient.memberId && services.patients.some(({ memberId }) => memberId === owner);
}

/**
 * Storing under a key again replaces the content and draws a new signature, so links made earlier
 * stop working.
 */
export function storeFile(services: Services, key: string, content: ArrayBuffer, type: string) {
  kept(services).files.set(key, { content, type, signature: crypto.randomUUID() });
}

/** What was stored under a key. */
export const storedFile = (services: Services, key: string) => kept(services).files.get(key);

/**
 * Each part is encoded by itself, so the slashes between parts survive while "a b?.png" becomes
 * "a%20b%3F.png".
 */
const addressOf = (key: string) => `/storage/${key.split('/').map(encodeURIComponent).join('/')}`;

/** An address from which a stored file can be read, or null without the file. */
export function linkTo(services: Services, origin: string, key: string | null | undefined) {
  const file = key ? storedFile(services, key) : undefined;
  return key && file ? `${origin}${addressOf(key)}?signature=${file.signature}` : null;
}

const fileInfoOf = (services: Services, origin: string, fileKey: string) => {
  const link = linkTo(services, origin, fileKey);
  return { __typename: 'FileInfo', fileKey, link, thumbnailLink: link, originalLink: link };
};

/** The uploader chooses the type, and the app has the same origin: nothing that could hold a script opens as a page. */
function headersFor(type: string) {
  // "image/png" passes, but "image/svg+xml" fails at its plus sign and "text/html" at its first
  // word. An SVG still keeps its type below, so a page can show it as an image, while opening it
  // directly gives a sandboxed download.
  const harmless = /^((image|audio|video)\/[\w.-]+|application\/pdf)$/.test(type);
  return {
    'Content-Type': harmless || type === 'image/svg+xml' ? type : 'binary/octet-stream',
    'X-Content-Type-Options': 'nosniff',
    ...(harmless ? {} : { 'Content-Disposition': 'attachment', 'Content-Security-Policy': 'sandbox' }),
  };
}

/** The file storage beside the back end: it takes uploads by signed forms and gives files by signed links. */
export const storage = (services: Services) =>
  new Hono()
    .post('/', async (context) => {
      const form = await context.req.formData();
      const { key, policy, 'Content-Type': type, file } = Object.fromEntries(form);
      const names = [...form.keys()];
      // A policy is good for the one key that formFor paired it with. Sent with a different key,
      // it gets a 403.
      if (kept(services).forms.get(String(policy)) !== key) return context.text('AccessDenied', 403);
      // The file has to be the last field of the form, and a text field of that name is no Blob.
      if (!(file instanceof Blob) || names.at(-1) !== 'file') return context.text('InvalidArgument', 400);
      storeFile(services, key, await file.arrayBuffer(), String(type));
      return context.body(null, 204, { Location: `${originOf(context)}${addressOf(key)}` });
    })
    .get('/:key{.+}', (context) => {
      const file = storedFile(services, context.req.param('key'));
      // A missing file and a wrong signature get the same answer, so the caller can't tell which
      // keys exist.
      if (!file || file.signature !== context.req.query('signature')) return context.text('AccessDenied', 403);
      return context.body(file.content, 200, headersFor(file.type));
    });

interface FileEntry {
  id: string;
  createdAt: unknown;
  fileKey: string;
}

const sharedFiles = perPatient(() => [] as FileEntry[]);
const insuranceCards = perPatient(() => [] as FileEntry[]);

/**
 * The default time applies when none is given. Shared files pass on the time that the app sent, in
 * whatever form it has, which is why the type is unknown.
 */
const newEntry = (fileKey: unknown, createdAt: unknown = new Date().toISOString()): FileEntry => ({
  id: crypto.randomUUID(),
  createdAt,
  fileKey: String(fileKey),
});

async function upload(context: Context, services: Services) {
  const patient = services.patientOf(context);
  const { category = '', id } = context.req.query();
  const { file } = await context.req.parseBody();
  if (id !== patient.memberId) return refusal(context, 403, 'Not your files');
  if (!(file instanceof File)) return refusal(context, 400, 'No file');
  const fileKey = placeFor(patient, category, file.name);
  storeFile(services, fileKey, await file.arrayBuffer(), file.type);
  return success(context, { fileKey });
}

export const files: Domain = {
  rest(routes, services) {
    routes.put('/file-manager/upload', (context) => upload(context, services));
    routes.post('/file-manager/download-url', async (context) => {
      const { fileKey } = await context.req.json();
      const url = linkTo(services, originOf(context), fileKey);
      return url ? success(context, { url }) : refusal(context, 404, 'File not found');
    });
  },

  graphql(services, patient, origin): Record<string, Resolver> {
    if (!patient) return {};

    const formFor =
      (folder: string) =>
      ({ filename }: Record<string, unknown>) => {
        // The key is handed out before any content exists. The policy is what lets the later form
        // post store something there.
        const key = placeFor(patient, folder, String(filename));
        const policy = crypto.randomUUID();
        kept(services).forms.set(policy, key);
        const fields = { key, 'Content-Type': 'binary/octet-stream', policy };
        return { data: { url: `${origin}/storage`, fields } };
      };

    const fileRecord = ({ id, fileKey }: FileEntry) => ({
      __typename: 'FileUpload',
      id,
      fileInfo: fileInfoOf(services, origin, fileKey),
    });

    const insuranceFile = ({ id, createdAt, fileKey }: FileEntry) => ({
      __typename: 'InsuranceFile',
      id,
      member: { __typename: 'User', id: globalId(patient.memberId), username: patient.username },
      createdAt,
      updatedAt: createdAt,
      fileInfo: fileInfoOf(services, origin, fileKey),
    });

    return {
      getAvatarUploadUrl: formFor('AVATAR'),
      getPresignedUpload: formFor('FOOD_LOG'),
      // The same form as the others, except that its fields travel as JSON text instead of an
      // object.
      getPresignedFileUpload: (args) => {
        const { data } = formFor('FILE_UPLOAD')(args);
        return { data: { ...data, fields: JSON.stringify(data.fields) } };
      },
      getSignedFileDownload: ({ fileKey }) => {
        const link = linkTo(services, origin, String(fileKey));
        if (!link) throw new Error('File not found');
        return { __typename: 'SignedFile', fileKey, link };
      },
      createFileUpload: ({ createdAt, fileInfo }) => {
        const entry = newEntry((fileInfo as { fileKey: string }).fileKey, createdAt);
        sharedFiles(patient).unshift(entry);
        // The shared file also becomes a message from the patient in the conversation, under the
        // same key.
        post(patient, { type: 'fileUpload', text: '', fileKey: entry.fileKey, publisher: patient.memberId });
        return fileRecord(entry);
      },
      fileUploadList: (args) => listPage(sharedFiles(patient), args, fileRecord),
      insuranceList: () => insuranceCards(patient).map(insuranceFile),
      uploadInsurance: ({ fileKey }) => {
        const entry = newEntry(fileKey);
        insuranceCards(patient).push(entry);
        return insuranceFile(entry);
      },
      deleteInsurance: ({ id }) => {
        const cards = insuranceCards(patient);
        const index = cards.findIndex((card) => card.id === id);
        // Without this check, an index of -1 would make splice remove the last card. Deleting
        // takes away the record; the stored content stays.
        if (index < 0) throw new Error('Insurance card not found');
        cards.splice(index, 1);
        return true;
      },
    };
  },
};
