import { type ReactNode, use, useState } from 'react';
import type { ListedVisit } from '#/features/carePlan/visitList';
import type { RefusalNotices } from '#/features/home/startMeasurement';
import { createContext } from '#/lib/carriedContext';

/** What the home page knows beyond the store. It starts afresh with the page. */
export interface HomeState {
  /** The patient hasn't answered the notification tutorial yet. */
  displayTutorialPN: boolean;
  showNotAllowMeasurementPop: boolean;
  showDischargedPatientNotAllowMeasurementPop: boolean;
  canScheduleExactAlarms: boolean;
  /** The Bluetooth and the camera tutorial show their lesson. */
  watchTutorial: boolean;
  /** The visit that the page follows today. */
  appointment: ListedVisit | null;
  /** The visit card still says that the request to move a visit was sent. */
  rescheduleSent: boolean;
  showAppointmentPop: boolean;
  cameraPermissionBlocked: boolean;
  /** Outlasts the rating dialog, which gives way to more urgent pop-ups and to other pages. */
  review: { rating: number; feedback: string; queued: boolean };
}

export const initialHomeState: HomeState = {
  displayTutorialPN: true,
  showNotAllowMeasurementPop: false,
  showDischargedPatientNotAllowMeasurementPop: false,
  canScheduleExactAlarms: true,
  watchTutorial: false,
  appointment: null,
  rescheduleSent: false,
  showAppointmentPop: false,
  cameraPermissionBlocked: false,
  review: { rating: 0, feedback: '', queued: false },
};

type Change = (change: Partial<HomeState>) => void;

const StateContext = createContext(initialHomeState);
const ChangeContext = createContext<Change>(() => {});

export function HomeStateProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(initialHomeState);
  const [change] = useState<Change>(() => (fields: Partial<HomeState>) => setState((held) => ({ ...held, ...fields })));
  return (
    <StateContext value={state}>
      <ChangeContext value={change}>{children}</ChangeContext>
    </StateContext>
  );
}

export const useHomeState = () => use(StateContext);
export const useChangeHomeState = () => use(ChangeContext);

export function useRefusalNotices(): RefusalNotices {
  const change = useChangeHomeState();
  return {
    popUpNotAllowMeasurement: () => change({ showNotAllowMeasurementPop: true }),
    popUpDischaredPatientNotAllowMeasurement: () => change({ showDischargedPatientNotAllowMeasurementPop: true }),
  };
}
