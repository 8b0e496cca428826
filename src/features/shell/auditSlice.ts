import { trackWithProperties } from '#/analytics/client';
import { EVENT_UPLOAD_AUDIT_INFO_FAILED } from '#/analytics/events';
import type { AuditEntry } from '#/api/auditApi';
import { memberId } from '#/api/transport/productBackend';
import { uuidV1 } from '#/platform/uuid';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(
  ['PROMISE_SAVE_AUDIT_ENTRY', 'RESOLVE_SAVE_AUDIT_ENTRY', 'REJECT_SAVE_AUDIT_ENTRY'],
  'AUDIT',
);

declare module '#/store/store' {
  interface ActionFields {
    'AUDIT::PROMISE_SAVE_AUDIT_ENTRY': {};
    'AUDIT::RESOLVE_SAVE_AUDIT_ENTRY': { recordId: unknown };
    'AUDIT::REJECT_SAVE_AUDIT_ENTRY': { error: unknown };
  }
}

export interface AuditState {
  /** Marks every entry of this run of the app. */
  sessionId: string;
  saving: boolean;
  saveError: unknown;
}

let app: AppServices;

export function initAudit(services: AppServices): Reducer<AuditState> {
  app = services;
  const initialState: AuditState = { sessionId: uuidV1(), saving: false, saveError: null };

  return (state = initialState, action) => {
    switch (action.type) {
      case 'NAV_SERVICE::CHANGE_NAV_MODE':
        if (action.navMode === 'patient') action.asyncDispatch(saveAuditEntry());
        return state;
      case 'APP_STATE::APP_CAME_TO_FOREGROUND':
        action.asyncDispatch(saveAuditEntry());
        return state;
      case actions.PROMISE_SAVE_AUDIT_ENTRY:
        return { ...state, saving: true, saveError: null };
      case actions.RESOLVE_SAVE_AUDIT_ENTRY:
        return { ...state, saving: false };
      case actions.REJECT_SAVE_AUDIT_ENTRY:
        return { ...state, saving: false, saveError: action.error };
      default:
        return state;
    }
  };
}

function appOpened(state: AppState, phoneName?: string): AuditEntry {
  const { deviceInfo, auth, audit, netInfo, serverConfig } = state;
  const { username } = auth.user;
  return {
    sessionInfo: {
      phoneName: phoneName ?? deviceInfo.deviceName,
      phoneModel: `${deviceInfo.deviceBrand} ${deviceInfo.deviceModel}`,
      phoneOSVersion: `${deviceInfo.systemName} ${deviceInfo.systemVersion}`,
      phoneId: deviceInfo.deviceId,
      serverUrl: serverConfig.currentServer.url,
      appVersion: deviceInfo.version,
      appScheme: deviceInfo.bundleId,
    },
    username,
    userId: memberId(state),
    success: true,
    action: 'auth-app-open',
    group: 'AUTHENTICATION',
    note: `app opened on ${deviceInfo.deviceName} by ${username || 'guest'}`,
    sessionId: audit.sessionId,
    networkType: netInfo.connectionType,
    networkSpeed: netInfo.effectiveTypeConnectionType,
  };
}

/** Tells the back end that the patient opened the app. Does nothing while nobody is signed in. */
export const saveAuditEntry =
  (phoneName?: string): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    if (!state.auth.isLoggedIn || !app.api) return;
    const entry = appOpened(state, phoneName);
    dispatch({ type: actions.PROMISE_SAVE_AUDIT_ENTRY });
    try {
      const recordId = await app.api.audit.saveAuditEntry(entry);
      dispatch({ type: actions.RESOLVE_SAVE_AUDIT_ENTRY, recordId });
    } catch (error) {
      trackWithProperties(EVENT_UPLOAD_AUDIT_INFO_FAILED, { error });
      dispatch({ type: actions.REJECT_SAVE_AUDIT_ENTRY, error });
    }
  };
