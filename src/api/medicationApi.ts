import type { AppState } from '#/store/store';
import { NOT_SUPPORTED } from './programApi';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { callContent, callProduct, memberId, path } from './transport/productBackend';

const MEDICATIONS = gql`
  query medicationList($page: Int, $count: Int, $filters: MedicationListOpts, $sort: MedicationListSort) {
    medicationList(page: $page, count: $count, filters: $filters, sort: $sort) {
      data { id name dosage active startDate endDate status }
    }
  }
`;

const MEDICATION = gql`
  query getMedication($id: EID!) {
    getMedication(id: $id) { id name type dosage instruction }
  }
`;

/** A prescribed medication. The product back end sends more than is named here. */
export interface MedicationItem {
  id: string;
  name?: string | null;
  type?: string | null;
  dosage?: string | null;
  instruction?: string | null;
  active?: boolean | null;
  startDate?: string | number | null;
  endDate?: string | number | null;
  status?: string | null;
}

/** The product back end may keep several doses of one medication. */
export const dosageText = (dosage: string | string[] | null | undefined) => [dosage ?? []].flat().join(', ');

export const medicationListHv = (state: AppState) => {
  const filter = { memberId: memberId(state), active: true };
  return callProduct<{ prescribedMedications: MedicationItem[] }>(state, 'POST', '/patient/medication-list/search', {
    filter: { prescribedMedication: { ...filter, isEnded: false }, discontinuedMedication: filter },
  });
};

/** The patient's answer to a reminder. */
export interface MedicationLogRecord {
  medicationId: string;
  scheduledTs: number;
  status: 'Taken' | 'Skipped';
}

/** The doses of that time that the patient hasn't answered yet. */
export const getMedicationLogList = (state: AppState, scheduledTs: number) =>
  callContent<Record<string, unknown>>(
    state,
    'GET',
    path`/medication/${memberId(state)}/taking-log/list?scheduledTs=${scheduledTs}`,
  );

export const updateMedicationLog = (state: AppState, records: MedicationLogRecord[]) =>
  callProduct(state, 'POST', path`/medication/${memberId(state)}/taking-log`, records);

export const initializeMedicationAPI = (client: GraphQLClient, getState: StateReader) => ({
  async medicationList(): Promise<MedicationItem[] | undefined> {
    const state = getState();
    if (state.functionality.isHV) {
      const list = (await medicationListHv(state)).data?.prescribedMedications;
      return list?.map((item) => ({ ...item, dosage: dosageText(item.dosage) }));
    }
    const { medicationList } = await client.query<{ medicationList: { data: MedicationItem[] } }>(
      MEDICATIONS,
      {
        page: 1,
        count: 999,
        filters: { memberId: state.auth.user.id, active: true },
        sort: { field: 'CREATED_AT', direction: 'DESC' },
      },
      'network-only',
    );
    return medicationList.data;
  },

  async getMedication({ id }: Pick<MedicationItem, 'id'>): Promise<MedicationItem> {
    if (getState().functionality.isHV) throw NOT_SUPPORTED;
    const data = await client.query<{ getMedication: MedicationItem }>(MEDICATION, { id }, 'network-only');
    return data.getMedication;
  },
});
