import type { AppServices } from '#/app/services';
import type { Reducer } from '#/app/store';

export interface UpgradeInfo {
  title: string;
  description: string;
  forceUpdate: boolean;
  hasOptionalUpdate: boolean;
  latestVersion?: string;
  hasNewerVersion?: boolean;
}

export interface AppVersionCheckState {
  loading: boolean;
  /** The store holds a newer version. */
  isNeeded: boolean;
  storeUrl?: string;
  upgradeFlag: boolean;
  isOptionalUpdate: boolean;
  isNeedForceUpdate: boolean;
  upgradeInfo: UpgradeInfo;
}

export const initialAppVersionCheckState: AppVersionCheckState = {
  loading: false,
  isNeeded: false,
  upgradeFlag: false,
  isOptionalUpdate: false,
  isNeedForceUpdate: false,
  upgradeInfo: { title: '', description: '', forceUpdate: false, hasOptionalUpdate: false },
};

export function initAppVersionCheck(_app: AppServices): Reducer<AppVersionCheckState> {
  return (state = initialAppVersionCheckState) => state;
}
