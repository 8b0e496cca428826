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
