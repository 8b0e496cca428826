import { initMixpanelTrackStore } from '#/analytics/routeTracker';
import { initFileUpload } from '#/api/fileUpload';
import { initAppState } from '#/app/appStateSlice';
import { initAudit } from '#/app/auditSlice';
import { initDeviceInfo } from '#/app/deviceInfoSlice';
import { initKeyboard } from '#/app/keyboardSlice';
import { initNavService } from '#/app/navService';
import { initNetInfo } from '#/app/netInfoSlice';
import { initRedirect } from '#/app/redirectSlice';
import { initServerConfig } from '#/app/serverConfigSlice';
import { initAuth } from '#/auth/authSlice';
import { initFunctionalityStore } from '#/auth/functionalitySlice';
import { initLoginForm } from '#/auth/loginFormSlice';
import { initRememberMe } from '#/auth/rememberMeSlice';
import { initAddDevice } from '#/devices/addDeviceSlice';
import { initAuthorityStatusStore } from '#/devices/authorityStatusSlice';
import { initDeviceFormIAP } from '#/devices/deviceFormIAPSlice';
import { initDeviceForm } from '#/devices/deviceFormSlice';
import { initMeasureWithBP7250 } from '#/devices/sessions/bp7250/measureWithBP7250Slice';
import { initMeasureWithQA7 } from '#/devices/sessions/qa7/measureWithQA7Slice';
import { initMeasureWithQC6 } from '#/devices/sessions/qc6/measureWithQC6Slice';
import { initMeasureWithRD6 } from '#/devices/sessions/rd6/measureWithRD6Slice';
import { initMeasureWithWL4 } from '#/devices/sessions/wl4/measureWithWL4Slice';
import { initMeasureWithXP7 } from '#/devices/sessions/xp7/measureWithXP7Slice';
import { initMeasureWithYT9C } from '#/devices/sessions/yt9c/measureWithYT9CSlice';
import { initMeasureWithZA8 } from '#/devices/sessions/za8/measureWithZA8Slice';
import { initUserDevices } from '#/devices/userDevicesSlice';
import { initChart } from '#/measurement/chartSlice';
import { initMeasureForm } from '#/measurement/measureFormSlice';
import { initMeasurements } from '#/measurement/measurementsSlice';
import { initThresholds } from '#/measurement/thresholdsSlice';
import { initUnitSelection } from '#/measurement/unitSelectionSlice';
import { initCarePlan } from '#/screens/carePlan/carePlanSlice';
import { initMonthlyHealthReportStore } from '#/screens/carePlan/mhrSlice';
import { initTasks } from '#/screens/carePlan/tasksSlice';
import { initVideoMeetingStore } from '#/screens/carePlan/videoMeetingSlice';
import { initChat } from '#/screens/chat/chatSlice';
import { initOnlineClass } from '#/screens/chat/onlineClassSlice';
import { initPhoto } from '#/screens/chat/photoSlice';
import { initEducation } from '#/screens/education/educationSlice';
import { initTipsStore } from '#/screens/education/tipsSlice';
import { initExerciseStore } from '#/screens/exercise/exerciseSlice';
import { initFoodDiary } from '#/screens/food/foodDiarySlice';
import { initFoodEntryForm } from '#/screens/food/foodEntryFormSlice';
import { initCgmNew } from '#/screens/health/cgmNewSlice';
import { initAppDownloadCheck } from '#/screens/home/appDownloadCheckSlice';
import { initAppRatingStore } from '#/screens/home/appRatingSlice';
import { initAppVersionCheck } from '#/screens/home/appVersionCheckSlice';
import { initNotifications } from '#/screens/home/notificationsSlice';
import { initAppOnboarding } from '#/screens/onboarding/appOnboardingSlice';
import { initSelfAssignmentStore } from '#/screens/onboarding/selfAssignmentSlice';
import { initMockStore } from '#/screens/results/mockSlice';
import { initTakeMedications } from '#/screens/results/takeMedicationsSlice';
import { initMeasureChallenge } from '#/screens/rewards/challengeSlice';
import { initPointsStore } from '#/screens/rewards/pointsSlice';
import { initRedeemStore } from '#/screens/rewards/redeemSlice';
import { initAppCache } from '#/screens/settings/appCacheSlice';
import { initAvatar } from '#/screens/settings/avatarSlice';
import { initFAQsStore } from '#/screens/settings/faqsSlice';
import { initInsuranceCard } from '#/screens/settings/insuranceCardSlice';
import { initOrderSuppliesStore } from '#/screens/settings/orderSuppliesSlice';
import { initUserManuals } from '#/screens/settings/userManualsSlice';
import { initUserProfile } from '#/screens/settings/userProfileSlice';
import { initSymptomForm } from '#/screens/symptoms/symptomFormSlice';
import { initSymptomLog } from '#/screens/symptoms/symptomLogSlice';
import type { AppServices } from './services';
import { rehydrateReducer } from './store';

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
  mixpanelTrack: initMixpanelTrackStore(app),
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

export type AppState = { [K in keyof ReducerMap]: ReturnType<ReducerMap[K]> };
