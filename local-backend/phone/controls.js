// The page around the phone: demo patients, sign-in codes, the simulators' scenes and the care team's moves.
const byId = (id) => document.getElementById(id);
const frame = document.querySelector('iframe');
const load = async (name) => (await fetch(`/local/${name}`)).json();

function element(tag, properties, ...children) {
  const made = Object.assign(document.createElement(tag), properties);
  made.append(...children);
  return made;
}

/** The window's padding and the phone's rim. */
const AROUND_THE_SCREEN = 2 * (16 + 10);

function fitPhone() {
  document.body.style.setProperty('--scale', Math.min(1, (innerHeight - AROUND_THE_SCREEN) / 844));
}

let chosen;

function choose(patient) {
  chosen = patient;
  byId(`patient-${patient.username}`).checked = true;
  byId('chosen').textContent = `${patient.firstName} ${patient.lastName}`;
}

const phoneNumber = (digits) => digits.replace(/^(\d{3})(\d{3})/, '($1) $2-');

function patientRow(patient) {
  const { firstName, lastName, username, phone, about } = patient;
  return element(
    'label',
    { className: 'patient' },
    element('input', { type: 'radio', name: 'patient', id: `patient-${username}`, onchange: () => choose(patient) }),
    element(
      'span',
      {},
      `${firstName} ${lastName} · `,
      element('code', {}, username),
      ` · ${phoneNumber(phone)}`,
      element('small', {}, about),
    ),
  );
}

async function showPatients() {
  const { patients, password } = await load('patients');
  byId('password').textContent = password;
  byId('patients').append(...patients.map(patientRow));
  choose(patients[0]);
  followSignIns(patients);
}

async function followSignIns(patients, known) {
  const username = await load('signed-in').catch(() => known);
  if (username && username !== known) {
    choose(patients.find((patient) => patient.username === username));
    byId(`patient-${username}`).parentElement.scrollIntoView({ block: 'nearest' });
  }
  setTimeout(followSignIns, 700, patients, username);
}

function messageRow({ phone, text, code }) {
  return element('p', {}, code ? element('code', {}, code) : text, ` to ${phoneNumber(phone)}`);
}

/** Redraws only for a new message, so that a code stays selected while it is copied. */
async function watchCodes(shown = 0) {
  const messages = await load('messages').catch(() => undefined);
  if (messages && messages.length !== shown) {
    byId('codes').replaceChildren(...messages.slice(-2).reverse().map(messageRow));
  }
  setTimeout(watchCodes, 700, messages?.length ?? shown);
}

/** This page stands in for the phone's push service. */
async function deliverPushes() {
  const pushes = await (await fetch('/local/pushes', { method: 'DELETE' })).json();
  for (const push of pushes) window.simulatedPush?.notify(push);
}

async function makeMove({ name, label }, text) {
  const body = JSON.stringify({ patient: chosen.username, text });
  const answer = await fetch(`/local/moves/${name}`, { method: 'POST', body }).catch(() => undefined);
  byId('outcome').textContent = `${label}: ${answer ? await answer.text() : 'The back end does not answer'}`;
  byId('outcome').classList.toggle('failed', !answer?.ok);
  if (answer?.ok) await deliverPushes();
}

/** The entries by what they have under a name, in the order in which that first appears. */
const groupsOf = (entries, name) =>
  [...new Set(entries.map((entry) => entry[name]))].map((value) => [
    value,
    entries.filter((entry) => entry[name] === value),
  ]);

/** Moves that take the same kind of text share its field. */
function moveRow([field, moves]) {
  const fields = field ? [element('input', { placeholder: field, ariaLabel: field })] : [];
  const buttonOf = (move) => element('button', { onclick: () => makeMove(move, fields[0]?.value) }, move.label);
  return element('div', { className: 'moves' }, ...fields, ...moves.map(buttonOf));
}

const FIRST_HEADINGS = ['Chat', 'Visits', 'Care plan'];
const BACK_END_HEADINGS = ['Network and sessions', "The chat's socket", 'Updates and the new app'];

async function showMoves() {
  const moves = await load('moves');
  const first = FIRST_HEADINGS.flatMap((heading) => moves.filter((move) => move.heading === heading));
  for (const [heading, list] of groupsOf([...new Set([...first, ...moves])], 'heading')) {
    const rows = groupsOf(list, 'field').map(moveRow);
    const group = element('details', { name: 'moves' }, element('summary', {}, heading), ...rows);
    byId(BACK_END_HEADINGS.includes(heading) ? 'troubles' : 'moves').append(group);
  }
}

async function startOver() {
  // The app would write its state again as it goes.
  await new Promise((onload) => Object.assign(frame, { onload, src: 'about:blank' }));
  await fetch('/local/restart', { method: 'POST' });
  localStorage.clear();
  for (const { name } of await indexedDB.databases()) indexedDB.deleteDatabase(name);
  location.reload();
}

const sceneGroup = ([label, scenes]) =>
  element('optgroup', { label }, ...scenes.map(({ name }) => element('option', {}, name)));

const playScene = () => window.halvora?.scene(byId('scene').value);
const setSpeed = () => window.halvora?.speed(Number(byId('speed').value));

/** The simulators start anew with the app: they are told again what is chosen here. */
function watchSimulators(known) {
  const { halvora } = window;
  if (halvora && halvora !== known) {
    // A scene plans its steps at the speed that it finds.
    setSpeed();
    if (known) playScene();
    else byId('scene').append(...groupsOf(halvora.sceneList, 'title').map(sceneGroup));
  }
  byId('older').disabled = !halvora;
  byId('older').checked = localStorage.getItem('halvora-older-back-end') === 'true';
  setTimeout(watchSimulators, 300, halvora ?? known);
}

if (innerWidth <= 500) location.replace(frame.src);

// The app's console, in this page's too.
for (const name of ['halvora', 'simulatedPush']) {
  Object.defineProperty(window, name, { get: () => frame.contentWindow[name] });
}
byId('scene').onchange = playScene;
byId('replay').onclick = playScene;
byId('speed').onchange = setSpeed;
byId('older').onchange = ({ target }) => window.halvora.olderBackEnd(target.checked);
byId('start-over').onclick = startOver;
addEventListener('resize', fitPhone);

fitPhone();
showPatients();
showMoves();
watchCodes();
watchSimulators();
