export interface FileRecord {
  id: string;
  fileInfo: { fileKey: string; thumbnailLink: string; link: string; originalLink: string };
}

export type FileLinkType = 'THUMBNAIL' | 'REGULAR';

export interface InsuranceCardEntry {
  id: string;
  member: { id: string; username: string };
  createdAt: string;
  updatedAt: string;
  fileInfo: { fileKey: string; link: string };
}

/** The product back end gives the key, the GraphQL back end a record. */
export type StoredFile = { fileKey?: string } & Partial<FileRecord>;
