import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

/** The slice keeps no data. */
export type UserManualsState = Record<string, never>;

export const initialUserManualsState: UserManualsState = {};

export function initUserManuals(_app: AppServices): Reducer<UserManualsState> {
  return (state = initialUserManualsState) => state;
}
