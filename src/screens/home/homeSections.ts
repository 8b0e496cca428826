import type { ComponentType } from 'react';
import { isDischarged, isSelfMode } from '#/auth/careStatus';
import { hasOpenTasks, hasRewards, hasSensor, hasTasks } from '#/features/home/popupConditions';
import { VisitCard } from '#/screens/carePlan/visits/VisitCard';
import { ContactUsEntry } from '#/screens/chat/ContactUsEntry';
import { TipsPop } from '#/screens/education/tips/TipsPop';
import { CgmHomeCard } from '#/screens/health/cgm/cgmCards';
import { BpSyncResultPop } from '#/screens/measure/bp7250/BpSyncResultPop';
import { GiftComponent } from '#/screens/rewards/GiftComponent';
import { MeasureChallengeCard } from '#/screens/rewards/MeasureChallengeCard';
import type { AppState } from '#/store/store';
import { Greeting } from './cards/Greeting';
import type { HomeCardProps } from './cards/homeCard';
import { MeasurementTasksContainer } from './cards/MeasurementTasks';
import { InactiveRoutineTasks } from './cards/RoutineTaskItem';
import { ScheduleHeading } from './cards/ScheduleHeading';
import { DownloadNewAppCard } from './newApp/invitation';

export interface Section {
  name: string;
  isShown: (state: AppState) => boolean;
  /** Reads its own data from the state, and draws nothing when it has none. */
  Card: ComponentType<HomeCardProps>;
}

const always = () => true;

export const isCustomized = ({ functionality }: AppState) => functionality.customized;
const isInMainLayout = (state: AppState) => !isCustomized(state);
const isInProgramme = (state: AppState) => isInMainLayout(state) && !isDischarged(state) && !isSelfMode(state);

/** Of the programme's own phones only those named "…tx" are fit for video visits. */
const isNotLoanerPhone = ({ rememberMe: { phoneName } }: AppState) =>
  !phoneName.startsWith('Halvora') || phoneName.endsWith('tx');

/** Under the start buttons, from top to bottom. */
export const SECTIONS: Section[] = [
  { name: 'monitor sync', isShown: (state) => !isDischarged(state), Card: BpSyncResultPop },
  {
    name: 'new app',
    isShown: (state) => hasTasks(state) && state.appDownloadCheck.showAppDownloadCard,
    Card: DownloadNewAppCard,
  },
  { name: 'greeting', isShown: hasTasks, Card: Greeting },
  { name: 'visit', isShown: isNotLoanerPhone, Card: VisitCard },
  { name: 'glucose', isShown: (state) => hasTasks(state) && hasSensor(state), Card: CgmHomeCard },
  { name: 'chat', isShown: isInMainLayout, Card: ContactUsEntry },
  { name: 'tips', isShown: always, Card: TipsPop },
  { name: 'challenge', isShown: isInProgramme, Card: MeasureChallengeCard },
  { name: 'schedule heading', isShown: isInProgramme, Card: ScheduleHeading },
  { name: 'inactive tasks', isShown: (state) => hasTasks(state) && isDischarged(state), Card: InactiveRoutineTasks },
  { name: 'tasks', isShown: hasOpenTasks, Card: MeasurementTasksContainer },
];

/** In the header of a customised layout, beside the button that calls support. */
export const HEADER_CHAT: Section = { name: 'header chat', isShown: isCustomized, Card: ContactUsEntry };

export const GIFT = { name: 'gift', isShown: hasRewards, Card: GiftComponent } satisfies Section;

/** Beside the dots of the start buttons; in a customised layout, in the corner. */
export const giftPlace = (customized: boolean, topInset: number) =>
  ({ position: 'absolute', top: customized ? topInset + 16 : 230, right: 24 }) as const;
