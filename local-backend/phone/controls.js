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
  byId('chosen').textContent = `${patient.firstName} ${patient.lastName}`;
}

const phoneNumber = (digits) => digits.replace(/^(\d{3})(\d{3})/, '($1) $2-');

function patientRow(patient) {
  const { firstName, lastName, username, phone, about } = patient;
  return element(
    'label',
    { className: 'patient' },
    element('input', { type: 'radio', name: 'patient', checked: patient === chosen, onchange: () => choose(patient) }),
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
  choose(patients[0]);
  byId('password').textContent = password;
  byId('patients').append(...patients.map(patientRow));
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

function moveForm(move) {
  const fields = move.field ? [element('input', { placeholder: move.field, ariaLabel: move.field })] : [];
  const onsubmit = (event) => {
    event.preventDefault();
    makeMove(move, fields[0]?.value);
  };
  return element('form', { onsubmit, ariaLabel: move.label }, ...fields, element('button', {}, move.label));
}

async function showMoves() {
  const moves = await load('moves');
  for (const heading of new Set(moves.map((move) => move.heading))) {
    const forms = moves.filter((move) => move.heading === heading).map(moveForm);
    byId('moves').append(element('h3', {}, heading), element('div', { className: 'moves' }, ...forms));
  }
}

const playScene = () => window.halvora?.scene(byId('scene').value);
const setSpeed = () => window.halvora?.speed(Number(byId('speed').value));

/** The simulators start anew with the app: they are told again what is chosen here. */
function watchSimulators(known) {
  const { halvora } = window;
  if (halvora && halvora !== known) {
    if (known) playScene();
    else byId('scene').append(...halvora.scenes.map((name) => element('option', {}, name)));
    setSpeed();
  }
  setTimeout(watchSimulators, 300, halvora ?? known);
}

if (innerWidth <= 500) location.replace(frame.src);

// The app's console, in this page's too.
for (const name of ['halvora', 'simulatedPush']) {
  Object.defineProperty(window, name, { get: () => frame.contentWindow[name] });
}
byId('scene').onchange = playScene;
byId('speed').onchange = setSpeed;
addEventListener('resize', fitPhone);

fitPhone();
showPatients();
showMoves();
watchCodes();
watchSimulators();
