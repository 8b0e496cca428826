import type { LoggedSymptom, SymptomKey, SymptomLogEntry, SymptomsWithSeverity } from '#/api/records/logRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface SymptomFormState extends Pick<SymptomLogEntry, 'tempId' | 'error' | 'loading' | 'loadError'> {
  formMode: 'new' | 'view';
  id: string | null;
  /** The chosen symptoms, or those of the loaded log in view. */
  symptoms?: SymptomKey[] | LoggedSymptom[];
  symptomsWithSeverity?: SymptomsWithSeverity;
  createdAt: number | null;
}

export const initialSymptomFormState: SymptomFormState = {
  formMode: 'new',
  id: null,
  symptoms: [],
  symptomsWithSeverity: {},
  createdAt: null,
};

export function initSymptomForm(_app: AppServices): Reducer<SymptomFormState> {
  return (state = initialSymptomFormState) => state;
}
