import type { SymptomKey, SymptomsWithSeverity } from '#/api/records/logRecords';
import type { MeasurementRecord, PeriodOfTheDay, ReadingGroupName } from '#/vitals/measurementRecord';
import type { SharedRange } from '#/vitals/sharedRange';
import type { SharedSymptomLog } from '#/vitals/sharedSymptomLog';

/** The screen chooses its header's title. */
type Titled = { title?: string } | undefined;
/** Right after a reading: the page leads on to the result. */
type FirstEdit = { firstEdit?: boolean } | undefined;
/** Set on pages of a discharged patient, who only reads. */
type ReadOnly = { isDischarge?: string | boolean } | undefined;
/** What the header's information icon does. */
type Explained = { handleIndicator?: (() => void) | null };
/** After a critically high reading; false after a critically low one. */
type Triage = { isHighTriage: boolean };
type TriageAnswer = Triage & { hadMedicine?: boolean };

/** What other pages hand to the chat, which acts on each once. */
type ChatRequests = {
  fileUpload?: { tempId: string; images: { link: string }[] } | null;
  commentFoodLog?: { foodLogId?: string | null; thumbnailLink?: string | null } | null;
  symptomLog?: SharedSymptomLog | null;
  /** The message to scroll back to. */
  lastOpenedItemIndex?: number | null;
};

/** Every route with its parameters. One that allows `undefined` opens by its bare name. */
export type RouteParams = {
  // The root and the guest mode
  AppLoading: undefined;
  GuestMode: undefined;
  PatientMode: undefined;
  WalkThrough: undefined;
  Login: undefined;
  AppTermsAndConditions: undefined;
  AppPrivacyPolicy: undefined;
  ResetPassword: undefined;

  // Layouts and their tabs
  OnboardingPage: undefined;
  BeforeEnrollPage: undefined;
  Main: { screen: 'Home' | 'Health' | 'Education' | 'Settings' } | undefined;
  MainFunctionality: undefined;
  MainFunctionalityWithEducation: undefined;
  Home: undefined;
  Health: undefined;
  Education: undefined;
  Settings: undefined;
  HomeForGP: Titled;
  HistoryForGP: Titled;
  AccountForGP: Titled;
  OnboardingHome: undefined;
  ProgramIntro: undefined;
  HealthMonitorIntro: undefined;
  ProgressTrackIntro: undefined;
  CareTeamIntro: undefined;
  EducationIntro: undefined;
  OnlineActivity: { title?: string; redirectBack?: () => void } | undefined;

  // From the home tab
  Timer: undefined;
  Chat: ChatRequests | undefined;
  ChatSharedFile: { itemIndex: number };
  CareTeam: Titled;
  ExerciseOnBoardingTutorial: undefined;
  OnBoardingTutorial: undefined;
  MedicationAndActivities: FirstEdit;
  TimePeriod: FirstEdit;
  ContactUs: undefined;
  OfflineMeasurementResultHs: undefined;
  MeasurementResultBp: Explained | undefined;
  TriageFirstMeasurementResultBp: Triage;
  TriageFirstMeasurementResultNewBp: Triage;
  TriageAskForHelpBp: Triage;
  TriageSeekAssistanceBp: TriageAnswer & Pick<MeasurementRecord, 'symptomsList'>;
  TriageBpMedication: undefined;
  TriageBpSymptom: TriageAnswer;
  TriageRecheckBpNotice: TriageAnswer & { notTakeAny?: boolean };
  TriageMeasurementTips: undefined;
  TriageSecondMeasurementResultBp: Triage;
  MeasurementResultHs: Explained | undefined;
  CgmGlucosePage: undefined;
  MeasurementResultBg: Explained | undefined;
  MeasurementManualBp: { vitalName: ReadingGroupName };
  MeasurementManualBg: { vitalName: ReadingGroupName };
  MeasurementManualHs: { vitalName: ReadingGroupName };
  MeasurementManualPo: { vitalName: ReadingGroupName };
  MeasurementManualTm: { vitalName: ReadingGroupName };
  MeasureWithZA8: undefined;
  MeasureWithQA7: { handleTutorialVideo?: () => void } | undefined;
  MeasureWithQC6: undefined;
  MeasureWithRD6: undefined;
  MeasureWithBP7250: undefined;
  AddDevice: { back?: boolean } | undefined;
  AddDeviceByScanDeviceBarcode: { deviceModel?: string } | undefined;
  MeasureWithWL4: undefined;
  MeasureWithXP7: undefined;
  MeasurementResultPo: Explained | undefined;
  MeasureWithYT9C: undefined;
  MeasurementResultTm: Explained | undefined;
  NoteTextInput: Titled;
  MoodInput: {
    from: string;
    title: string;
    params: Pick<MeasurementRecord, 'hadMedicine' | 'hadActivity' | 'hadInsulin'>;
  };
  BpMedication: {
    /** Its day is the one that "not taking any" counts for. */
    measuredAt: number;
    /** "measureform" for the reading being taken, "measurement" for a stored one. */
    from: string;
    title: string;
    hadMedicine?: boolean | null;
    /** Right after the reading: no answer is marked, and the result follows. */
    firstEdit?: boolean;
  };
  MeasurementTutorialVideo: undefined;
  TakePhoto: undefined;
  PhotoPreview: undefined;
  SelfAssignment: { visitId: string; reviewStatus: number };
  SelfAssignmentExtra: { visitId: string };
  ReviewSelfAssignment: { visitId: string; reviewStatus: number };
  MonthlyHealthReport: undefined;
  CGMConnect: Titled;

  // From the health tab
  Appointments: undefined;
  Schedule: { fromScreen?: string } | undefined;
  Medications: undefined;
  Medication: { id: string };
  HealthRecords: undefined;
  ExerciseList: undefined;
  WalkingGoal: undefined;
  BgMeasurementList: SharedRange | undefined;
  BpMeasurementList: SharedRange | undefined;
  HsMeasurementList: SharedRange | undefined;
  PoMeasurementList: SharedRange | undefined;
  TmMeasurementList: SharedRange | undefined;
  BgMeasurementDetail: (Explained & { viewShareData?: boolean }) | undefined;
  BpMeasurementDetail: (Explained & { viewShareData?: boolean }) | undefined;
  HsMeasurementDetail: (Explained & { viewShareData?: boolean }) | undefined;
  PoMeasurementDetail: (Explained & { viewShareData?: boolean }) | undefined;
  TmMeasurementDetail: (Explained & { viewShareData?: boolean }) | undefined;
  FoodDiary: ReadOnly;
  ViewFoodEntry: { reviewed?: boolean } | undefined;
  EditFoodEntry: undefined;
  MissedMeasurement: { mealType: PeriodOfTheDay };
  ExportData: { handleBackPress?: () => void } | undefined;
  InsuranceCardList: undefined;
  TakeInsuranceCardPhoto: undefined;
  InsuranceCardPreview: undefined;
  TakeFoodPhoto: undefined;
  FoodNoteTextInput: undefined;
  SymptomTracker: undefined;
  SymptomSeverity: { symptoms: SymptomKey[] };
  SymptomReview: { symptomsWithSeverity: SymptomsWithSeverity; tempId: string };
  SymptomSavedPage: undefined;
  SymptomLogList: ReadOnly;
  ViewSymptomLog: undefined;
  ViewSymptomLogFromMessage: {
    id?: string | null;
    tempId?: string | null;
    /** As the message wrote them. */
    symptoms?: { symptom: string; severity: string }[];
    createdAt: number | string;
  };
  FoodPhotoPreview: undefined;
  CGMMeasurementList: Titled;

  // From the education tab
  SavedArticles: undefined;
  MoreArticles: Titled;
  EducationDetail: { title?: string; redirectBack?: () => void } | undefined;
  EducationTips: undefined;
  OnlineClass: undefined;

  // From the profile tab
  CareTeamOverview: Titled;
  Feedback: { disabled?: boolean; handleFeedback?: () => void } | undefined;
  UserDevices: { device?: { model: string } | null } | undefined;
  UnitSelection: undefined;
  ClearAppStorage: undefined;
  UserManuals: undefined;
  Languages: undefined;
  QA7ManualForm: undefined;
  RD6ManualForm: undefined;
  WL4ManualForm: undefined;
  QC6ManualForm: undefined;
  About: undefined;
  ConsentForm: { signedConsentList?: unknown[] } | undefined;
  ConsentFormHistory: undefined;
  ConsentFormItem: undefined;
  MyCarePlan: { shareMyCarePlan?: () => void } | undefined;
  OnboardingTutorials: { scrollToTop?: () => void } | undefined;
  DeviceCatalog: undefined;
  SelectAddDeviceMethod: undefined;
  ScanDeviceBarcode: Titled;
  DeviceForm: Titled;
  AddOmronBP: Titled;
  UserProfile: undefined;
  PrivacyPolicy: undefined;
  TermsAndConditions: undefined;
  SelfModeOrderInstruction: undefined;
  Orders: undefined;
  ReviewSupplies: undefined;
  CreateNewOrder: undefined;
  SupportTovic: undefined;
  FAQs: undefined;
  BlockerScreen: undefined;
  ForceBlockerScreen: undefined;
  ExerciseTracking: undefined;
  MyPoints: { redirectBack?: () => void; target?: 'Store' } | undefined;
  PointsHistory: undefined;
  MicroClass: { parentTemplateId: string };
  DiscountCode: { parentTemplateId: string; title?: string; actionType?: string };
  HealthGifts: { parentTemplateId: string; title?: string };
  AddAddress: undefined;
  TakeAvatarPhoto: undefined;
  AvatarPhotoPreview: undefined;
  FontSize: undefined;
  Notifications: undefined;

  // Registering a bought device by its code: its form opens these, and no navigator has them
  ScanDeviceBarcodeIAP: Titled;
  DeviceFormIAP: Titled;
};

export type RouteName = keyof RouteParams;

/** The routes that need no parameters. */
export type BareRoute = { [N in RouteName]: undefined extends RouteParams[N] ? N : never }[RouteName];

/** Where to go: a name alone, or a name with its own parameters. */
export type NavigationTarget =
  | BareRoute
  | {
      [N in RouteName]: { routeName: N } & (N extends BareRoute
        ? { params?: RouteParams[N] }
        : { params: RouteParams[N] });
    }[RouteName];

const SUFFIXES = { BG: 'Bg', BP: 'Bp', HS: 'Hs', PO: 'Po', TM: 'Tm' } as const;

/** The routes that every group of readings has. */
export function groupRoutes(group: ReadingGroupName) {
  const suffix = SUFFIXES[group];
  return {
    result: `MeasurementResult${suffix}`,
    entry: `MeasurementManual${suffix}`,
    list: `${suffix}MeasurementList`,
    detail: `${suffix}MeasurementDetail`,
  } as const;
}

export type GroupRoute<Kind extends keyof ReturnType<typeof groupRoutes>> = ReturnType<typeof groupRoutes>[Kind];

declare global {
  namespace ReactNavigation {
    interface RootParamList extends RouteParams {}
  }
}
