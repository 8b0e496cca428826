import type { EducationTip, TipChange } from './records/educationRecords';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

const TIP = 'id createdAt updatedAt memberId category level content helpful marked';

const TIP_LIST = gql`
  query educationTipsList($memberId: EID!, $page: Int, $count: Int) {
    educationTipsList(memberId: $memberId, page: $page, count: $count) {
      data { ${TIP} }
      pageInfo { total lastPage }
    }
  }
`;

const CREATE_TIP = gql`
  mutation createEducationTips($memberId: EID!, $category: EducationTipsCategory, $level: EducationTipsLevel) {
    createEducationTips(memberId: $memberId, category: $category, level: $level) { ${TIP} }
  }
`;

const EDIT_TIP = gql`
  mutation editEducationTips($id: EID!, $helpful: Boolean, $marked: Boolean) {
    editEducationTips(id: $id, helpful: $helpful, marked: $marked) { id createdAt updatedAt helpful marked }
  }
`;

interface TipPage {
  data: EducationTip[];
  pageInfo: { total: number; lastPage: number };
}

type EditedTip = Pick<EducationTip, 'id' | 'createdAt' | 'updatedAt' | 'helpful' | 'marked'>;

/** The product back end has no tips: there every call rejects with null. */
export const initializeTipsAPI = (client: GraphQLClient, getState: StateReader) => {
  const refuseInProduct = () => {
    if (getState().functionality.isHV) throw null;
  };
  const patientId = () => getState().auth.user.id;

  return {
    async educationTipsList(): Promise<TipPage> {
      refuseInProduct();
      try {
        const { educationTipsList } = await client.query<{ educationTipsList: TipPage }>(
          TIP_LIST,
          { memberId: patientId(), page: 1, count: 100 },
          'network-only',
        );
        return educationTipsList;
      } catch (error) {
        console.log('[educationTipsList] ERROR:', error);
        throw error;
      }
    },

    async createEducationTips(category: EducationTip['category'], level: EducationTip['level']): Promise<EducationTip> {
      refuseInProduct();
      const { createEducationTips } = await client.mutate<{ createEducationTips: EducationTip }>(CREATE_TIP, {
        memberId: patientId(),
        category,
        level,
      });
      return createEducationTips;
    },

    async editEducationTips({ id, helpful, marked }: TipChange): Promise<EditedTip> {
      refuseInProduct();
      const { editEducationTips } = await client.mutate<{ editEducationTips: EditedTip }>(EDIT_TIP, {
        id,
        helpful,
        marked,
      });
      return editEducationTips;
    },
  };
};
