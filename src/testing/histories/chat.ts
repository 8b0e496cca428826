import { initChatChannel } from '#/features/chat/chatSlice';
import { send } from '#/features/chat/outgoingMessages';
import { selectPhotoAndShareToChat } from '#/features/chat/photoSlice';
import { conversationSelector } from '#/features/chat/selectors';
import { putFile } from '#/platform/doubles/files';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import { conversationOf } from '../../../local-backend/domains/chat/conversation';
import { storedFile } from '../../../local-backend/domains/files';
import type { Patient } from '../../../local-backend/patients';
import type { Strand } from './history';
import type { Phone, Pledge } from './world';

interface Written {
  patient: Patient;
  /** A message's text, or a photo's file name. */
  name: string;
  pledges: Pledge[];
  phone: Phone;
  clearings: number;
  /** A sign-out empties the chat's queues, and so does another patient's sign-in. */
  isGivenUp?: boolean;
  /** It went out when the app couldn't find out whether it had gone before. */
  mayBeDoubled?: boolean;
}

/** Every message and photo arrives once, in its own patient's conversation, unless the patient has left before. */
export const chat: Strand = (world) => {
  const { isHV, backend } = world;
  const written: Written[] = [];
  for (const patient of world.patients) conversationOf(patient).items.length = 0;

  let isSearchRefused = false;
  world.onExchange(({ request, answer }) => {
    if (answer && /"count":100|fileUploadList/.test(request)) isSearchRefused ||= /Refused|"code":[45]/.test(answer);
    if (answer || !/chs\/publish|createFileUpload/.test(request)) return;
    const sent = written.find(({ name }) => request.includes(name));
    if (sent && isSearchRefused) sent.mayBeDoubled = true;
    if (sent) isSearchRefused = false;
  });

  function accept(name: string, markers: string[]) {
    const pledges = markers.map((marker) => world.pledge(marker));
    written.push({
      patient: world.patient as Patient,
      name,
      pledges,
      phone: world.phone,
      clearings: world.clearings(),
    });
    return name;
  }

  function write() {
    const text = `message ${written.length + 1}.`;
    world.dispatch(send(text));
    return accept(text, [text]);
  }

  function photograph() {
    const name = `photo-${written.length + 1}.jpg`;
    putFile(CAMERA_FOLDER + name, new TextEncoder().encode(name));
    world.dispatch(selectPhotoAndShareToChat(CAMERA_FOLDER + name));
    return accept(name, [`"filePath":"${CAMERA_FOLDER}${name}`, `"link":"${CAMERA_FOLDER}${name}`]);
  }

  function watch() {
    const { auth } = world.state;
    for (const each of written.filter(({ phone }) => phone === world.phone)) {
      const isTheirs = auth.user.username === each.patient.username && each.clearings === world.clearings();
      each.isGivenUp ||= !isTheirs || auth.loggingOut || world.hasUnreadStorage;
    }

    const shown = JSON.stringify([conversationSelector(world.state), world.state.chat.preShareFiles]);
    return written
      .filter(({ patient, name }) => world.patient && patient !== world.patient && shown.includes(name))
      .map(({ name }) => `${name} is shown to ${world.patient?.username}`);
  }

  function faultsOf({ patient, name, pledges, isGivenUp, mayBeDoubled }: Written) {
    const copiesWith = (holder: Patient) =>
      conversationOf(holder).items.filter(({ payload }) => `${payload.fileKey ?? payload.text}`.endsWith(name));
    const copies = copiesWith(patient);
    const isOwed = !isGivenUp && pledges.every((pledge) => pledge.isOwed);
    world.count(isOwed ? 'messages and photos owed in the end' : 'messages and photos whose patient left');
    if (world.patients.some((other) => other !== patient && copiesWith(other).length > 0)) {
      return `${name} is another patient’s`;
    }
    if (copies.length === 0) return isOwed ? `${name} is lost` : [];
    if (copies.length > 1 && !mayBeDoubled) return `${name} has arrived ${copies.length} times`;
    const { fileKey } = copies[0].payload;
    const content = fileKey && new TextDecoder().decode(storedFile(backend.services, String(fileKey))?.content);
    return fileKey && content !== name ? `${name} has come without its bytes` : [];
  }

  const isUsed = () => Boolean(world.patient);
  return {
    paths: ['chs/publish', 'chs/history', isHV ? 'file-manager/upload' : 'createFileUpload'],
    keys: ['chat', 'photo'],
    moves: [
      { name: 'send', weight: 8, isPossible: isUsed, play: write },
      { name: 'share', weight: 4, isPossible: isUsed, play: photograph },
      { name: 'start the chat', weight: 2, isPossible: isUsed, play: () => world.dispatch(initChatChannel()) },
    ],
    watch,
    check: () => written.flatMap(faultsOf),
  };
};
