import { initMixpanelTrackStore } from '#/analytics/routeTracker';
import { initFileUpload } from '#/api/fileUpload';
import { initAuth } from '#/auth/authSlice';
import { initFunctionalityStore } from '#/auth/functionalitySlice';
import { initLoginForm } from '#/auth/loginFormSlice';
import { initRememberMe } from '#/auth/rememberMeSlice';
import { initAddDevice } from '#/devices/addDeviceSlice';
import { initAuthorityStatusStore } from '#/devices/authorityStatusSlice';
import { initDeviceFormIAP } from '#/devices/deviceFormIAPSlice';
import { initDeviceForm } from '#/devices/deviceFormSlice';
import { initDeviceInfo } from '#/devices/deviceInfoSlice';
import { initMeasureWithBP7250 } from '#/devices/sessions/bp7250/measureWithBP7250Slice';
import { initMeasureWithQA7 } from '#/devices/sessions/qa7/measureWithQA7Slice';
import { initMeasureWithQC6 } from '#/devices/sessions/qc6/measureWithQC6Slice';
import { initMeasureWithRD6 } from '#/devices/sessions/rd6/measureWithRD6Slice';
import { initMeasureWithWL4 } from '#/devices/sessions/wl4/measureWithWL4Slice';
import { initMeasureWithXP7 } from '#/devices/sessions/xp7/measureWithXP7Slice';
import { initMeasureWithYT9C } from '#/devices/sessions/yt9c/measureWithYT9CSlice';
import { initMeasureWithZA8 } from '#/devices/sessions/za8/measureWithZA8Slice';
import { initUserDevices } from '#/devices/userDevicesSlice';
import { initCarePlan } from '#/features/carePlan/carePlanSlice';
import { initMonthlyHealthReportStore } from '#/features/carePlan/mhrSlice';
import { initTasks } from '#/features/carePlan/tasksSlice';
import { initVideoMeetingStore } from '#/features/carePlan/videoMeetingSlice';
import { initChat } from '#/features/chat/chatSlice';
import { initOnlineClass } from '#/features/chat/onlineClassSlice';
import { initPhoto } from '#/features/chat/photoSlice';
import { initEducation } from '#/features/education/educationSlice';
import { initTipsStore } from '#/features/education/tipsSlice';
import { initExerciseStore } from '#/features/exercise/exerciseSlice';
import { initFoodDiary } from '#/features/food/foodDiarySlice';
import { initFoodEntryForm } from '#/features/food/foodEntryFormSlice';
import { initCgmNew } from '#/features/health/cgmNewSlice';
import { initAppDownloadCheck } from '#/features/home/appDownloadCheckSlice';
import { initAppRatingStore } from '#/features/home/appRatingSlice';
import { initAppVersionCheck } from '#/features/home/appVersionCheckSlice';
import { initNotifications } from '#/features/home/notificationsSlice';
import { initAppOnboarding } from '#/features/onboarding/appOnboardingSlice';
import { initSelfAssignmentStore } from '#/features/onboarding/selfAssignmentSlice';
import { initMockStore } from '#/features/results/mockSlice';
import { initMeasureChallenge } from '#/features/rewards/challengeSlice';
import { initPointsStore } from '#/features/rewards/pointsSlice';
import { initRedeemStore } from '#/features/rewards/redeemSlice';
import { initAppCache } from '#/features/settings/appCacheSlice';
import { initAvatar } from '#/features/settings/avatarSlice';
import { initFAQsStore } from '#/features/settings/faqsSlice';
import { initInsuranceCard } from '#/features/settings/insuranceCardSlice';
import { initOrderSuppliesStore } from '#/features/settings/orderSuppliesSlice';
import { initUserManuals } from '#/features/settings/userManualsSlice';
import { initUserProfile } from '#/features/settings/userProfileSlice';
import { initAppState } from '#/features/shell/appStateSlice';
import { initAudit } from '#/features/shell/auditSlice';
import { initKeyboard } from '#/features/shell/keyboardSlice';
import { initNetInfo } from '#/features/shell/netInfoSlice';
import { initRedirect } from '#/features/shell/redirectSlice';
import { initServerConfig } from '#/features/shell/serverConfigSlice';
import { initSymptomForm } from '#/features/symptoms/symptomFormSlice';
import { initSymptomLog } from '#/features/symptoms/symptomLogSlice';
import { initMeasureForm } from '#/measurement/form/measureFormSlice';
import { initTakeMedications } from '#/measurement/form/takeMedicationsSlice';
import { initChart } from '#/measurement/readings/chartSlice';
import { initMeasurements } from '#/measurement/readings/measurementsSlice';
import { initThresholds } from '#/measurement/thresholdsSlice';
import { initUnitSelection } from '#/measurement/unitSelectionSlice';
import { initNavService } from '#/navigation/navService';
import type { AppServices } from '#/store/services';
import { createStoreOf, rehydrateReducer, type Store } from '#/store/store';
import { refreshHome, routeLoads } from './routeLoads';

/** All slices in the order in which they are initialised and see every action. */
export const rootReducerMap = (app: AppServices) => ({
  rehydrate: rehydrateReducer,
  navService: initNavService(app),
  notifications: initNotifications(app),
  auth: initAuth(app),
  loginForm: initLoginForm(app),
  rememberMe: initRememberMe(app),
  takeMedications: initTakeMedications(app),
  measureForm: initMeasureForm(app),
  measurements: initMeasurements(app),
  measureWithQA7: initMeasureWithQA7(app),
  measureWithRD6: initMeasureWithRD6(app),
  measureWithWL4: initMeasureWithWL4(app),
  measureWithXP7: initMeasureWithXP7(app),
  measureWithYT9C: initMeasureWithYT9C(app),
  measureWithQC6: initMeasureWithQC6(app),
  measureWithBP7250: initMeasureWithBP7250(app),
  measureWithZA8: initMeasureWithZA8(app),
  addDevice: initAddDevice(app),
  thresholds: initThresholds(app),
  cgmNew: initCgmNew(app),
  chart: initChart(app),
  chat: initChat(app),
  userProfile: initUserProfile(app),
  userDevices: initUserDevices(app),
  userManuals: initUserManuals(app),
  deviceForm: initDeviceForm(app),
  unitSelection: initUnitSelection(app),
  keyboard: initKeyboard(app),
  serverConfig: initServerConfig(app),
  deviceInfo: initDeviceInfo(app),
  netInfo: initNetInfo(app),
  appState: initAppState(app),
  carePlan: initCarePlan(app),
  tasks: initTasks(app),
  foodDiary: initFoodDiary(app),
  foodEntryForm: initFoodEntryForm(app),
  symptomLog: initSymptomLog(app),
  symptomForm: initSymptomForm(app),
  photo: initPhoto(app),
  fileUpload: initFileUpload(app),
  education: initEducation(app),
  audit: initAudit(app),
  redirect: initRedirect(app),
  mixpanelTrack: initMixpanelTrackStore(app, { routeLoads, refreshHome }),
  authorityStatus: initAuthorityStatusStore(app),
  appRating: initAppRatingStore(app),
  orderSupplies: initOrderSuppliesStore(app),
  videoMeeting: initVideoMeetingStore(app),
  faqs: initFAQsStore(app),
  appVersionCheck: initAppVersionCheck(app),
  appDownloadCheck: initAppDownloadCheck(app),
  exercise: initExerciseStore(app),
  tips: initTipsStore(app),
  appOnboarding: initAppOnboarding(app),
  mock: initMockStore(app),
  selfAssignment: initSelfAssignmentStore(app),
  onlineClass: initOnlineClass(app),
  challenge: initMeasureChallenge(app),
  points: initPointsStore(app),
  redeem: initRedeemStore(app),
  deviceFormIAP: initDeviceFormIAP(app),
  insuranceCard: initInsuranceCard(app),
  avatar: initAvatar(app),
  appCache: initAppCache(app),
  mhr: initMonthlyHealthReportStore(app),
  functionality: initFunctionalityStore(app),
});

type ReducerMap = ReturnType<typeof rootReducerMap>;

type SliceStates = { [K in keyof ReducerMap]: ReturnType<ReducerMap[K]> };

declare module '#/store/store' {
  interface AppState extends SliceStates {}
}

/** Builds all slices; each keeps the app context. */
export const initializeStore = (app: AppServices): Store => createStoreOf(rootReducerMap(app));
