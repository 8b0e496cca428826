import {
  EVENT_CREATE_INSURANCE_CARD_FAILED,
  EVENT_GET_INSURANCE_CARD_LIST_FAILED,
  EVENT_RESOLVE_INSURANCE_CARD_FAILED,
} from '#/analytics/events';
import { uploadInsuranceCardImage } from '#/api/fileUpload';
import { isDue, load } from '#/api/load';
import { parseTime } from '#/api/parsers/parseTime';
import type { InsuranceCardEntry } from '#/api/records/fileRecords';
import { write } from '#/api/write';
import { replacePage } from '#/navigation/navService';
import type { Photo } from '#/platform/pictureShape';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer } from '#/store/store';
import { createPicture, discardPicture, type NewPicture, type SendFailure } from './newPicture';

const actions = createActions(
  [
    'NEW_PHOTO_SAVED',
    'PROMISE_SUBMIT_ENTRY',
    'RESOLVE_SUBMIT_ENTRY',
    'REJECT_SUBMIT_ENTRY',
    'PROMISE_GET_INSURANCE_CARD_LIST',
    'RESOLVE_GET_INSURANCE_CARD_LIST',
    'REJECT_GET_INSURANCE_CARD_LIST',
    'PROMISE_REMOVE_INSURANCE',
    'RESOLVE_REMOVE_INSURANCE',
    'REJECT_REMOVE_INSURANCE',
  ],
  'INSURANCE_CARD',
);

declare module '#/store/store' {
  interface ActionFields {
    'INSURANCE_CARD::NEW_PHOTO_SAVED': { data: Photo };
    'INSURANCE_CARD::PROMISE_SUBMIT_ENTRY': { uploadJobId: string };
    'INSURANCE_CARD::RESOLVE_SUBMIT_ENTRY': { response: InsuranceCardEntry };
    'INSURANCE_CARD::REJECT_SUBMIT_ENTRY': { errorMessage?: SendFailure };
    'INSURANCE_CARD::PROMISE_GET_INSURANCE_CARD_LIST': {};
    'INSURANCE_CARD::RESOLVE_GET_INSURANCE_CARD_LIST': { insuranceList: InsuranceCardEntry[] };
    'INSURANCE_CARD::REJECT_GET_INSURANCE_CARD_LIST': { error: unknown };
    'INSURANCE_CARD::PROMISE_REMOVE_INSURANCE': {};
    'INSURANCE_CARD::RESOLVE_REMOVE_INSURANCE': { response: unknown };
    'INSURANCE_CARD::REJECT_REMOVE_INSURANCE': { error: unknown };
  }
}

export interface InsuranceCardState extends NewPicture {
  /** The pictures that the back end holds. */
  entryMap: InsuranceCardEntry[];
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
}

export const initialInsuranceCardState: InsuranceCardState = {
  uri: null,
  width: null,
  height: null,
  entryMap: [],
  lastLoadTime: null,
  loading: false,
  loadError: null,
  submitting: false,
};

let app: AppServices;

export function initInsuranceCard(services: AppServices): Reducer<InsuranceCardState> {
  app = services;
  return photoReducer;
}

const photoReducer: Reducer<InsuranceCardState> = (state = initialInsuranceCardState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE': {
      const stored = action.payload.insuranceCard;
      if (!stored) return state;
      const { entryMap = [], lastLoadTime = null } = stored;
      return { ...initialInsuranceCardState, entryMap, lastLoadTime };
    }
    case 'APP::LOGOUT_RESET':
    case 'APP::SESSION_EXPIRED_RESET':
      discardPicture(state);
      return initialInsuranceCardState;

    case actions.RESOLVE_SUBMIT_ENTRY:
      if (picture.isOnPreview(app.store.getState())) {
        action.asyncDispatch(() => replacePage(({ name }) => name === 'InsuranceCardPreview', 'InsuranceCardList'));
      }
      action.asyncDispatch(insuranceCardList());
      return picture.reduce(state, action);

    case actions.PROMISE_GET_INSURANCE_CARD_LIST:
      return { ...state, loading: true, loadError: null };
    case actions.RESOLVE_GET_INSURANCE_CARD_LIST:
      return { ...state, loading: false, entryMap: action.insuranceList, lastLoadTime: Date.now() };
    case actions.REJECT_GET_INSURANCE_CARD_LIST:
      return { ...state, loading: false, loadError: action.error };
    case actions.RESOLVE_REMOVE_INSURANCE:
      action.asyncDispatch(insuranceCardList());
      return state;
    default:
      return picture.reduce(state, action);
  }
};

const picture = createPicture({
  prefix: 'INSURANCE_CARD',
  kind: 'INSURANCE_CARD',
  camera: 'TakeInsuranceCardPhoto',
  preview: 'InsuranceCardPreview',
  topic: 'insurance',
  type: 'InsuranceCard',
  pictureOf: ({ insuranceCard }) => insuranceCard,
  upload: (path) => uploadInsuranceCardImage(path),
  record: (fileKey) => app.api!.fileOps.uploadInsuranceCard(fileKey),
  findRecord: async (fileKey) =>
    (await app.api!.fileOps.insuranceCardList()).find(({ fileInfo }) => fileInfo.fileKey === fileKey),
  resolve: (response) => ({ type: actions.RESOLVE_SUBMIT_ENTRY, response }),
  noLocationEvent: EVENT_RESOLVE_INSURANCE_CARD_FAILED,
  recordFailedEvent: EVENT_CREATE_INSURANCE_CARD_FAILED,
});

export const newPhotoSaved = (photo: Photo): PlainAction => ({ type: actions.NEW_PHOTO_SAVED, data: photo });

export const uploadAndSubmitEntry = picture.upload;

export const insuranceCardList = (force = true) =>
  load({
    topic: 'insurance',
    when: ({ insuranceCard }) => !insuranceCard.loading && (force || isDue(insuranceCard.lastLoadTime)),
    promise: { type: actions.PROMISE_GET_INSURANCE_CARD_LIST },
    request: () => app.api!.fileOps.insuranceCardList(),
    resolve: (insuranceList) => ({
      type: actions.RESOLVE_GET_INSURANCE_CARD_LIST,
      insuranceList: insuranceList ?? [],
    }),
    reject: (error) => ({ type: actions.REJECT_GET_INSURANCE_CARD_LIST, error }),
    failureEvent: EVENT_GET_INSURANCE_CARD_LIST_FAILED,
  });

/** The picture leaves the list with the load that follows. */
export const removeInsuranceCard = (id: string) =>
  write({
    topic: 'insurance',
    promise: { type: actions.PROMISE_REMOVE_INSURANCE },
    request: () => app.api!.fileOps.removeInsuranceCard(id),
    resolve: (response) => ({ type: actions.RESOLVE_REMOVE_INSURANCE, response }),
    reject: (error) => ({ type: actions.REJECT_REMOVE_INSURANCE, error }),
    reload: insuranceCardList,
    failureEvent: EVENT_GET_INSURANCE_CARD_LIST_FAILED,
  });

/** The oldest first. */
export const insuranceCardAllEntriesSelector = createSelector([(state) => state.insuranceCard.entryMap], (entries) =>
  [...entries].sort((a, b) => parseTime(a.createdAt) - parseTime(b.createdAt)),
);
