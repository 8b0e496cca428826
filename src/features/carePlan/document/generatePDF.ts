import { parseTime } from '#/api/parsers/parseTime';
import type { CarePlanEntry, CarePlanStaff } from '#/api/records/carePlanRecords';
import { dayjs } from '#/i18n/dates';
import { WRITTEN_SUPPORT_PHONE } from '#/lib/support';
import { US_DF } from '#/lib/utilities';
import { convert } from '#/platform/htmlToPdf';
import * as clinical from './clinicalSections';
import { VISIT_TYPES } from './codeTexts';
import * as dailyLife from './dailyLifeSections';
import { bold, type Content, EMPTY, formatted, heading, html, line, textOf } from './markup';

const A4 = { width: 595, height: 842 };

const ORDER_AFTER_A_VISIT = [
  clinical.diagnoses,
  clinical.diseaseHistory,
  clinical.clinicalGoals,
  clinical.monitoringGoals,
  clinical.behaviorChange,
  clinical.socialSupport,
  dailyLife.medication,
];

const ORDER_WITHOUT_A_VISIT = [
  clinical.clinicalGoals,
  clinical.monitoringGoals,
  clinical.behaviorChange,
  dailyLife.behavioralGoals,
  dailyLife.medication,
  dailyLife.nutrition,
  dailyLife.lifestyle,
  clinical.socialSupport,
  clinical.diseaseHistory,
  clinical.diagnoses,
];

/** The phones' converters are browsers: the policy lets them run nothing and load nothing. */
const HEAD = html`<head><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; style-src 'unsafe-inline'">
<style>
  @page { margin: 30px 0; }
  body { margin: 0 38px; font: 12px sans-serif; color: #2D3238; overflow-wrap: anywhere; print-color-adjust: exact; }
  h2 { break-after: avoid; }
  table { width: 100%; border-spacing: 0; font-size: inherit; }
  td { vertical-align: top; }
  .columns td { padding: 2px 8px 2px 0; }
  .box td { padding: 15px; border: 1px solid #ccc; border-radius: 8px; }
</style></head>`;

const rule = (height: number, color: string) =>
  html`<hr style="height:${height}px;margin:12px 0;border:none;background-color:${color}">`;

const NO_BREAK = '\u00A0';

/** Side by side, so many blanks apart. A line ends between two facts, not inside one. */
const row = (facts: string[], blanks: number) =>
  line(facts.map((fact) => fact.replaceAll(' ', NO_BREAK)).join(`${NO_BREAK.repeat(blanks - 1)} `));

const header = (now: number) => [
  html`<table class="columns"><tr>${[
    html`<td style="width:50%;font-size:8px;font-style:italic;color:#6B7178">${dayjs(now).format('MM/DD/YYYY, h:mm A')}</td>`,
    html`<td style="width:50%;font-size:18px;font-weight:bold;color:#3177C9;text-align:right">Orlix Halvora</td>`,
  ]}</tr></table>`,
  html`<h1 style="font-size:22px;font-weight:bold;color:#2D3238;margin:5px 0 0 0">CARE PLAN</h1>`,
];

const VITAL_NAMES = { PO: 'SpO2', HS: 'Weight' };

function patient({ profile, medicalRecordId, enrolledProgram }: CarePlanEntry, now: number) {
  const { firstName, lastName, birthday, gender, height, weight } = profile ?? {};
  const age = dayjs(now).diff(dayjs(birthday?.slice(0, 10) ?? null), 'year');
  const amount = (of: typeof height) => (of?.value ? `${of.value}${of.unit ?? ''}` : EMPTY);
  const programmes = enrolledProgram?.programs?.map(({ category }) => category).join('/');
  const vitals = enrolledProgram?.vitals?.map(({ type }) => textOf(VITAL_NAMES, type, type ?? '')).join(', ');
  const facts = [
    `${birthday && dayjs(birthday).isValid() ? age : EMPTY} y/o`,
    gender === 'M' ? 'Male' : 'Female',
    `MRN: ${medicalRecordId || EMPTY}`,
    `Ht: ${amount(height)}`,
    `Wt: ${amount(weight)}`,
    `Enrolled programs: ${programmes || EMPTY}`,
    `Vitals: ${vitals || EMPTY}`,
  ];
  return [heading(`${firstName || EMPTY} ${lastName || EMPTY}`), row(facts, 8)];
}

function staffText({ firstName, lastName, title }: CarePlanStaff) {
  const name = [firstName, lastName].filter(Boolean).join(' ');
  return `${[name, title].filter(Boolean).join(', ')};`;
}

function careTeam({ profile, assignees, source, careTeamMembers }: CarePlanEntry) {
  const staff = [profile?.doctorUser, assignees?.assignedToRDUser, assignees?.assignedToCAUser];
  const note = [
    'Stay in touch with your care team through secure ',
    bold('Halvora APP messaging'),
    ' or phone calls at ',
    bold(WRITTEN_SUPPORT_PHONE),
    '.',
  ];
  return [
    heading('Care Team', 0),
    row(staff.filter((member) => !!member).map(staffText), 7),
    source === 'MIGRATION' && careTeamMembers?.map((member) => line(member)),
    html`<table class="box" style="margin-top:20px"><tr><td style="width:100%;background-color:#F4F6F8">${note}</td></tr></table>`,
  ];
}

function visitSummary({ visit }: CarePlanEntry, now: number) {
  if (!visit?.visitType || !visit.visitSummary) return null;
  const start = dayjs(parseTime(visit.startTime ?? now));
  const day = start.isValid() ? start.format(US_DF) : EMPTY;
  return [
    heading(`Visit Summary - ${textOf(VISIT_TYPES, visit.visitType, '')} ${day}`),
    html`<div style="margin:0 0 30px 0">${formatted(visit.visitSummary)}</div>`,
  ];
}

const smallPrint = (above: number, content: Content) =>
  html`<div style="margin-top:${above}px;color:#6B7178;font-style:italic;line-height:1.5">${content}</div>`;

const FOOTER = [
  smallPrint(40, [
    bold('Program Description & Care Coordination:'),
    ' The primary care physician collaborates with care team members to set up',
    " the patient's care plan and provide periodic in-clinic visits to review progress.",
    ' The Halvora clinicians remotely monitor patients vitals and provide',
    ' point-of-care support and real-time behavioral coaching under',
    ' the supervision of the primary care physician.',
  ]),
  smallPrint(
    20,
    'This Care Plan was created under the supervision of the provider per the terms in the partnership agreement.',
  ),
];

export function carePlanHtml(entry: CarePlanEntry, now: number) {
  const sections = entry.visit?.id ? ORDER_AFTER_A_VISIT : ORDER_WITHOUT_A_VISIT;
  return html`<!DOCTYPE html><html lang="en">${HEAD}<body>${[
    header(now),
    patient(entry, now),
    rule(2, '#B5B9BE'),
    careTeam(entry),
    rule(0.5, '#E7EAED'),
    visitSummary(entry, now),
    sections.map((section) => section(entry)),
    FOOTER,
  ]}</body></html>`.source;
}

/** Writes the care plan to a new file and gives its path. */
export async function generatePDF(entry: CarePlanEntry) {
  const now = Date.now();
  const { filePath } = await convert({
    html: carePlanHtml(entry, now),
    fileName: `Halvora_${now}`,
    base64: false,
    ...A4,
  });
  return filePath;
}
