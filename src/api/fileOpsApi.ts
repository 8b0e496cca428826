import { downloadFile } from './fileManager';
import { NOT_SUPPORTED } from './programApi';
import type { FileLinkType, FileRecord, InsuranceCardEntry, StoredFile } from './records/fileRecords';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { editUser } from './userApi';

/** A form for the file storage: the file must travel with the given fields. */
export interface PresignedUpload {
  url: string;
  /** Some servers give them as JSON text. */
  fields: Record<string, string> | string;
}

const GET_AVATAR_UPLOAD_URL = gql`
  query getAvatarUploadUrl($userId: EID!, $filename: String!) {
    getAvatarUploadUrl(userId: $userId, filename: $filename) { data { url fields } }
  }
`;

const GET_PRESIGNED_UPLOAD = gql`
  query getPresignedUpload($userId: EID!, $filename: String!) {
    getPresignedUpload(userId: $userId, filename: $filename) { data { url fields } }
  }
`;

const GET_PRESIGNED_FILE_UPLOAD = gql`
  query getPresignedFileUpload($userId: EID!, $filename: String!) {
    getPresignedFileUpload(userId: $userId, filename: $filename) { data { url fields } }
  }
`;

const EDIT_AVATAR = gql`
  mutation editUser($id: EID!, $commonProfile: InputCommonProfileEdit) {
    editUser(id: $id, commonProfile: $commonProfile) {
      id
      profile { ... on MemberProfile { avatar { fileKey link } } }
    }
  }
`;

const CREATE_FILE_UPLOAD = gql`
  mutation createFileUpload($memberId: EID!, $createdAt: Date, $fileInfo: FileInfoInput) {
    createFileUpload(memberId: $memberId, createdAt: $createdAt, fileInfo: $fileInfo) {
      id
      fileInfo { fileKey thumbnailLink link originalLink }
    }
  }
`;

const GET_SIGNED_FILE_DOWNLOAD = gql`
  query getSignedFileDownload($userId: EID!, $fileKey: String!, $type: FileUploadTypeEnum) {
    getSignedFileDownload(userId: $userId, fileKey: $fileKey, type: $type) { fileKey link }
  }
`;

const FILE_UPLOAD_LIST = gql`
  query fileUploadList($page: Int, $count: Int, $filters: FileUploadListOpts!) {
    fileUploadList(page: $page, count: $count, filters: $filters) {
      data {
        id
        fileInfo { fileKey thumbnailLink link originalLink }
      }
      pageInfo { total lastPage }
    }
  }
`;

const INSURANCE_FILE = 'id member { id username } createdAt updatedAt fileInfo { fileKey link }';

const UPLOAD_INSURANCE = gql`
  mutation uploadInsurance($memberId: EID!, $fileKey: String!) {
    uploadInsurance(memberId: $memberId, fileKey: $fileKey) { ${INSURANCE_FILE} }
  }
`;

const INSURANCE_LIST = gql`
  query insuranceList($memberId: EID!) {
    insuranceList(memberId: $memberId) { ${INSURANCE_FILE} }
  }
`;

const DELETE_INSURANCE = gql`
  mutation deleteInsurance($id: EID!) {
    deleteInsurance(id: $id)
  }
`;

interface NewFile {
  createdAt: number;
  fileInfo: { fileKey: string };
}

interface FilePage {
  data: FileRecord[];
  pageInfo: { total: number; lastPage: number };
}

export const initializeFileOpsAPI = (client: GraphQLClient, getState: StateReader) => {
  const userId = () => getState().auth.user.id;

  /** Each upload needs a form of its own: an earlier one has expired, or names the place of another file. */
  const uploadForm = async (query: typeof GET_PRESIGNED_UPLOAD, field: string, filename: string) => {
    const data = await client.query<Record<string, { data: PresignedUpload }>>(
      query,
      { userId: userId(), filename },
      'network-only',
    );
    return data[field].data;
  };

  const refuseInProduct = () => {
    if (getState().functionality.isHV) throw NOT_SUPPORTED;
  };

  return {
    getAvatarUploadUrl: (filename: string) => uploadForm(GET_AVATAR_UPLOAD_URL, 'getAvatarUploadUrl', filename),
    getPresignedUpload: (filename: string) => uploadForm(GET_PRESIGNED_UPLOAD, 'getPresignedUpload', filename),
    getPresignedFileUpload: (filename: string) =>
      uploadForm(GET_PRESIGNED_FILE_UPLOAD, 'getPresignedFileUpload', filename),

    async editUserAvatar(fileKey: string): Promise<unknown> {
      const state = getState();
      if (state.functionality.isHV) return editUser(state, { profile: { avatar: { fileKey } } });
      const changed = await client.mutate<{
        editUser: { id: string; profile: { avatar: { fileKey: string; link: string } } };
      }>(EDIT_AVATAR, { id: userId(), commonProfile: { avatar: { fileKey } } });
      return changed.editUser;
    },

    /** The product back end keeps no list of the files: a message names its own. */
    async submitFileEntry({ createdAt, fileInfo }: NewFile): Promise<StoredFile> {
      if (getState().functionality.isHV) return fileInfo;
      const { createFileUpload } = await client.mutate<{ createFileUpload: FileRecord }>(CREATE_FILE_UPLOAD, {
        memberId: userId(),
        createdAt,
        fileInfo,
      });
      return { id: createFileUpload.id, fileInfo: createFileUpload.fileInfo };
    },

    /** An address from which the file can be read for a while. */
    async getSignedFileDownload(fileKey: string, type: FileLinkType) {
      const state = getState();
      if (state.functionality.isHV) return { fileKey, link: (await downloadFile(state, fileKey)).data?.url };
      const { getSignedFileDownload } = await client.query<{
        getSignedFileDownload: { fileKey: string; link: string };
      }>(GET_SIGNED_FILE_DOWNLOAD, { userId: userId(), fileKey, type }, 'network-only');
      return { fileKey: getSignedFileDownload.fileKey, link: getSignedFileDownload.link };
    },

    async fileUploadList(options: { count?: number; page?: number } = {}) {
      refuseInProduct();
      const { fileUploadList } = await client.query<{ fileUploadList: FilePage }>(
        FILE_UPLOAD_LIST,
        { count: 1000, page: 1, ...options, filters: { memberId: userId() } },
        'network-only',
      );
      return { files: fileUploadList.data, pageInfo: fileUploadList.pageInfo };
    },

    async uploadInsuranceCard(fileKey: string) {
      refuseInProduct();
      const { uploadInsurance } = await client.mutate<{ uploadInsurance: InsuranceCardEntry }>(UPLOAD_INSURANCE, {
        memberId: userId(),
        fileKey,
      });
      return uploadInsurance;
    },

    async insuranceCardList() {
      refuseInProduct();
      const { insuranceList } = await client.query<{ insuranceList: InsuranceCardEntry[] }>(
        INSURANCE_LIST,
        { memberId: userId() },
        'network-only',
      );
      return insuranceList;
    },

    async removeInsuranceCard(id: string) {
      refuseInProduct();
      const { deleteInsurance } = await client.mutate<{ deleteInsurance: unknown }>(DELETE_INSURANCE, { id });
      return deleteInsurance;
    },
  };
};
