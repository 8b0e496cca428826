import type { Action, AppState, PlainAction, Thunk } from '#/store/store';
import type { Session } from './session';
import { type ActionsOf, type SessionSteps, stepIn } from './sessionState';

/** The sessions whose pages tell that the device is connected, and then offer a tutorial and tips. */
type GuidedName = 'RD6' | 'QC6';

interface GuidanceSteps {
  DISMISS_BATTERY_VIEW: {};
  TOGGLE_MEASUREMENT_TIPS: {};
  TOGGLE_MEASUREMENT_TUTORIAL: { skipTutorial: boolean };
}

declare module '#/store/store' {
  interface ActionFields extends ActionsOf<GuidedName, GuidanceSteps> {}
}

export interface GuidanceState {
  /** In percent; 0 while it isn't known, 255 on the charger. */
  batteryLevel: number;
  /** The notice that the device is connected is still due. */
  displayBatteryLevel: boolean;
  displayMeasurementTutorial: boolean;
  displayMeasurementTips: boolean;
}

export const NO_GUIDANCE: GuidanceState = {
  batteryLevel: 0,
  displayBatteryLevel: true,
  displayMeasurementTutorial: false,
  displayMeasurementTips: false,
};

export function reduceGuidance<S extends GuidanceState>(name: GuidedName, state: S, action: Action): S {
  const taken = stepIn<SessionSteps & GuidanceSteps>(name, action);
  switch (taken?.step) {
    case 'DEVICE_BATTERY_RECEIVED':
      return { ...state, batteryLevel: taken.batteryLevel };
    case 'DISCONNECTED':
      return { ...state, batteryLevel: 0 };
    case 'DISMISS_BATTERY_VIEW':
      return { ...state, displayBatteryLevel: false };
    case 'TOGGLE_MEASUREMENT_TIPS':
      return { ...state, displayMeasurementTips: !state.displayMeasurementTips };
    case 'TOGGLE_MEASUREMENT_TUTORIAL':
      return { ...state, displayMeasurementTutorial: !state.displayMeasurementTutorial };
    default:
      return state;
  }
}

const BATTERY_VIEW_TIME = 3000;
/** How long the notice that the device is connected waits for the battery level. */
const BATTERY_ANSWER_TIME = 10_000;

interface GuidanceDesign {
  /** Asked when the battery level has been shown, with the state in which it still is. */
  opensTutorial(state: AppState): boolean;
  /** Notes that the tutorial is no longer to open by itself. */
  skipTutorial(): PlainAction;
}

export function createGuidance(session: Session, design: GuidanceDesign) {
  const batteryView = session.timer();
  const step = <S extends keyof GuidanceSteps>(taken: S, fields?: GuidanceSteps[S]) =>
    session.dispatch({ type: `MEASURE_WITH_${session.name}::${taken}`, ...fields } as PlainAction);

  function endBatteryView() {
    const opensTutorial = design.opensTutorial(session.app().store.getState());
    step('DISMISS_BATTERY_VIEW');
    if (opensTutorial) step('TOGGLE_MEASUREMENT_TUTORIAL', { skipTutorial: false });
  }

  return {
    /** On connecting: the notice has no button, so it also goes when the device never tells its level. */
    awaitBattery: () => batteryView.start(BATTERY_ANSWER_TIME, () => step('DISMISS_BATTERY_VIEW')),
    showBattery(batteryLevel: number) {
      session.reportBattery(batteryLevel);
      batteryView.start(BATTERY_VIEW_TIME, endBatteryView);
    },
    /** On losing the link. */
    forgetBattery: batteryView.cancel,

    operations: {
      toggleMeasurementTips: (): Thunk<void> => () => step('TOGGLE_MEASUREMENT_TIPS'),
      /** With `skipTutorial` it no longer opens by itself. */
      toggleMeasurementTutorial:
        (skipTutorial = false): Thunk<void> =>
        (dispatch) => {
          step('TOGGLE_MEASUREMENT_TUTORIAL', { skipTutorial });
          if (skipTutorial) dispatch(design.skipTutorial());
        },
    },
  };
}
