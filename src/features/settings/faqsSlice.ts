import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';

const actions = createActions(['LOAD_FAQS_RESOLVE', 'LOAD_FAQ_DETAIL_RESOLVE'], 'FAQS');

declare module '#/store/store' {
  interface ActionFields {
    'FAQS::LOAD_FAQS_RESOLVE': {};
    'FAQS::LOAD_FAQ_DETAIL_RESOLVE': FaqTopic;
  }
}

interface FaqTopic {
  id: string;
  title?: string;
}

export interface FaqsState {
  faqs?: FaqTopic[];
  /** The topic that the patient was sent to. */
  faq?: FaqTopic;
}

const initialState: FaqsState = {};

const TOPICS: FaqTopic[] = [{ id: 'qa_7', title: 'Glucometer connection error' }];

export function initFAQsStore(_app: AppServices): Reducer<FaqsState> {
  return (state = initialState, action) => {
    switch (action.type) {
      case actions.LOAD_FAQS_RESOLVE:
        return { ...state, faqs: TOPICS };
      case actions.LOAD_FAQ_DETAIL_RESOLVE:
        return { ...state, faq: { id: action.id, title: action.title } };
      default:
        return state;
    }
  };
}
