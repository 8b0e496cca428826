import { dayjs } from '#/i18n/dates';
import { DATE_FORMAT } from '#/lib/utilities';
import type { AppState } from '#/store/store';
import type { ServerSymptomLog } from './parsers/logParsers';
import { type LoggedSymptom, OWN_WORDS, type SymptomEnum, type SymptomLogEntry } from './records/logRecords';
import { callProduct, memberId, path } from './transport/productBackend';
import { newestFirst, type Page } from './transport/request';

/** A log's symptoms as the back end lists them, also while only the phone has it. */
export const symptomListOf = (log: Pick<SymptomLogEntry, 'symptomList' | 'symptomsWithSeverity'>): LoggedSymptom[] =>
  log.symptomList ??
  Object.entries(log.symptomsWithSeverity ?? {}).map(([key, severity = 'NA']) =>
    key.startsWith(OWN_WORDS)
      ? { severity, manualSymptom: key.slice(OWN_WORDS.length) }
      : { symptom: key as SymptomEnum, severity },
  );

export const uploadSymptom = (state: AppState, log: SymptomLogEntry) =>
  callProduct<{ id: string }>(state, 'POST', '/symptom-logs', {
    patientId: memberId(state),
    symptomList: symptomListOf(log),
    reportedBy: memberId(state),
    reporterType: 'PATIENT_REPORTED',
    createdAt: dayjs.utc(log.createdAt).format(DATE_FORMAT),
  });

export const symptomLogList = (state: AppState, pageInfo: { size?: number; page?: number } = {}) =>
  callProduct<Page<ServerSymptomLog>>(state, 'POST', '/symptom-logs/list', {
    filter: { patientId: memberId(state) },
    pageInfo: newestFirst(pageInfo),
  });

export const symptomLogItemDetail = (state: AppState, id: string) =>
  callProduct<ServerSymptomLog>(state, 'GET', path`/symptom-logs/${id}`);
