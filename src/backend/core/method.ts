/*
 * Lists the request verbs and sort directions, each as a value and a type.
 */
import { type Code, codes } from '../enumerations/codes';

export const MethodTypeEnum = codes(['POST', 'PUT', 'GET', 'DELETE']);
export type MethodTypeEnum = Code<typeof MethodTypeEnum>;

export const BaseSortDirection = codes(['ASC', 'DESC']);
export type BaseSortDirection = Code<typeof BaseSortDirection>;
