/*
 * Lays down how a test reaches the app's routes, as named walks with a patient and a row of stops.
 * A stop is a marker or a Way, a function that drives the Walker from wherever the stop before has
 * left the app, so moving a stop can break the ones after it. Small builders make the Ways, which
 * run when the walk gets to them and not when the table is built. The types at the end compare the
 * stops with the route names, so that the compiler notices a route without a stop or a reason.
 */
import { visitsOf } from '../../local-backend/domains/visits';
import { profileOf } from '../../local-backend/patientRecord';
import type { BareRoute, NavigationTarget, RouteName } from '../../src/navigation/routes';
import { expect, returnFromBackground } from '../support';
import { deliverPushes } from '../support/pushes';
import { LANGUAGE, type Walker } from './walker';

/** Leads to a route from the stop before it. */
export type Way = (walker: Walker) => Promise<unknown>;

/** Opened by its bare name. */
export const BY_NAME = 'by name';
/** A navigator: it is looked at with the page that it shows. */
export const AROUND = 'around';
/** The walk starts here. */
export const THERE = 'there';

/**
 * BY_NAME is accepted just for a BareRoute; for another route the conditional type comes to never,
 * and the stop needs a Way or another marker. The order of the walk is the order in which the keys
 * are written, which JavaScript keeps for names like these.
 */
type Stops = { [N in RouteName]?: Way | typeof AROUND | typeof THERE | (N extends BareRoute ? typeof BY_NAME : never) };

export interface Walk {
  /** Who signs in; nobody, if it is left out. */
  patient?: string;
  /**
   * Left out where it does not apply: the type has no false.
   */
  olderBackEnd?: true;
  /** In the order in which they are walked. */
  stops: Stops;
}

/**
 * Returns a function instead of opening at once, because WALKS is built while the module loads,
 * when there is no Walker yet. The other builders do the same.
 */
const open =
  (target: NavigationTarget): Way =>
  (w) =>
    w.open(target);

const tap =
  (...controls: string[]): Way =>
  (w) =>
    w.tap(...controls);

/**
 * Joins several ways into one stop. If one of them fails, the rest do not run and the stop fails
 * with it.
 */
const steps =
  (...ways: Way[]): Way =>
  async (w) => {
    // Awaited in turn, since a later way may tap what an earlier one has just opened.
    for (const way of ways) await way(w);
  };

/**
 * Begins at a known tab, so such a stop does not depend on the page that the one before left open.
 * Without controls it just goes back to the tab, which is what AddOmronBP needs before its open.
 */
const from =
  (tab: Parameters<Walker['from']>[0], ...controls: string[]): Way =>
  async (w) => {
    // Walker.from ends with a trial click on the plus button, so the first tap below meets a tab
    // that nothing covers any more.
    await w.from(tab);
    await w.tap(...controls);
  };

/**
 * Without a speed, Walker.play uses 20. The 0.05 of startSlowly is 400 times less.
 */
const play =
  (...scene: Parameters<Walker['play']>): Way =>
  (w) =>
    w.play(...scene);

/**
 * For words that are not looked up as a button. The locator takes visible matches, and Walker.tap
 * clicks the last of them.
 */
const tapText =
  (words: string): Way =>
  (w) =>
    w.tap(w.text(words));

/**
 * Clicks the first match, where Walker.tap would click the last. A pattern is not translated as a
 * plain name is, so it has to fit in the walk's language as well; hence the many patterns of
 * digits and product names.
 */
const tapRow =
  (name: RegExp): Way =>
  (w) =>
    w.find('button', name).first().click();

/**
 * Belongs right after the stop that opens the camera, as PhotoPreview follows TakePhoto and
 * FoodPhotoPreview follows TakeFoodPhoto.
 */
const shoot: Way = (w) => w.shoot();
/**
 * start('BG') goes to Home and taps ID_PLUS, then ID_PLUS_BG.
 */
const start = (group: string) => from('Home', 'ID_PLUS', `ID_PLUS_${group}`);
/** The device takes its time, so that its page stays. */
const startSlowly = (group: string) => steps(play({}, 0.05), start(group));
/**
 * list('BP') goes to Health and taps ID_HEALTH_BP_SUMMARY. The blood sugar logbook has a tag of
 * another form, so its stop calls from itself.
 */
const list = (group: string) => from('Health', `ID_HEALTH_${group}_SUMMARY`);
/**
 * Knows a reading by its date, in either order: "3/14/2024" and "2024-3-14" both match.
 */
const aReading = tapRow(/\d+\/\d+\/\d{4}|\d{4}-\d+-\d+/);

/**
 * The scene is set before the start is tapped, so that the measurement meets it from its
 * beginning.
 */
const takePressure = (scene: Parameters<Walker['play']>[0]) => steps(play(scene), tap('START MEASUREMENT'));
/**
 * Wraps the way that sends a reading. It is handed over as a callback and not run beforehand,
 * because the notice leaves by itself and could be gone before anyone looked for it. The stop ends
 * once the notice is hidden, so it does not lie over the page that is looked at.
 */
const submitted =
  (way: Way): Way =>
  (w) =>
    w.past('Result has been submitted', () => way(w));
const pastTutorial = tap('Skip Tutorial', 'Explore by myself');

/**
 * Asks this walk's own back end while the stop runs. It takes the first visit in the list and
 * throws if there is none.
 */
const visitOf = (w: Walker) => visitsOf(w.backend.patient('iris')).list[0].id;

/**
 * Acts on maria whoever has signed in, so it fits just the walks that are hers. It changes the
 * back end and not the page; the blockers' stops follow it with a return from the background or a
 * reload.
 */
const move =
  (name: string): Way =>
  (w) =>
    w.backend.move(name, { patient: 'maria' });

/**
 * Shared by the triage pages that are opened directly; spread where a page takes further params.
 */
const high = { isHighTriage: true };

/**
 * Declared with satisfies, not with a type of its own, because Walked reads the literal keys of
 * the stops. As a Record<string, Walk> the table would seem to have a stop for every route, and
 * NOT_WALKED would ask for nothing.
 */
export const WALKS = {
  'before signing in': {
    stops: {
      GuestMode: AROUND,
      WalkThrough: THERE,
      Login: tap('ID_WT_LOGIN'),
      AppTermsAndConditions: BY_NAME,
      AppPrivacyPolicy: BY_NAME,
      ResetPassword: BY_NAME,
    },
  },

  'before enrolment': {
    patient: 'paula',
    stops: { BeforeEnrollPage: AROUND, HomeForGP: THERE, HistoryForGP: BY_NAME, AccountForGP: BY_NAME },
  },

  'the tabs, the chat and the blockers': {
    patient: 'maria',
    stops: {
      PatientMode: AROUND,
      Main: AROUND,
      Home: THERE,
      Health: BY_NAME,
      Settings: BY_NAME,
      Chat: BY_NAME,
      ChatSharedFile: async (w) => {
        const photo = w.find('button', 'Shared Photo');
        // One try scrolls once and waits up to 200 ms for a photo; the next follows without a
        // pause. If the waits run out in full, that makes about 150 tries in the 30 seconds. The
        // scrolling has to be inside the loop, as a photo further along may not be drawn until the
        // log gets there.
        await expect(async () => {
          await w.find('log').evaluate((messages) => messages.scrollBy(0, 800));
          await photo.first().waitFor({ timeout: 200 });
        }).toPass({ intervals: [0], timeout: 30_000 });
        await photo.first().click();
      },
      TakePhoto: BY_NAME,
      PhotoPreview: shoot,
      MonthlyHealthReport: async (w) => {
        // Leaves the photo preview of the stop before.
        await w.from('Home');
        // The move comes before the delivery, so that there is a push to deliver. No tap follows:
        // the delivery itself has to lead to the report.
        await w.backend.move('push-report', { patient: 'maria' });
        await deliverPushes(w.page, w.backend);
      },
      CareTeam: BY_NAME,
      SupportTovic: BY_NAME,
      ForceBlockerScreen: steps(move('new-app-hold'), (w) => returnFromBackground(w.page)),
      BlockerScreen: steps(move('new-app-block'), (w) => w.page.reload()),
    },
  },

  'the simple layout': {
    patient: 'edith',
    stops: { MainFunctionality: BY_NAME, MainFunctionalityWithEducation: BY_NAME },
  },

  'stored readings': {
    patient: 'maria',
    stops: {
      BpMeasurementList: list('BP'),
      BpMeasurementDetail: aReading,
      ContactUs: BY_NAME,
      HsMeasurementList: list('HS'),
      HsMeasurementDetail: aReading,
      PoMeasurementList: list('PO'),
      PoMeasurementDetail: aReading,
      TmMeasurementList: list('TM'),
      TmMeasurementDetail: aReading,
      ExportData: BY_NAME,
    },
  },

  'blood sugar': {
    patient: 'sofia',
    stops: {
      BgMeasurementList: from('Health', 'ID_HEALTH_BG_LOGBOOK'),
      // Opens from the first "--" in the logbook. The next stop has to go back to the logbook
      // before it can tap a reading, which it knows by a name that ends like ": 120".
      MissedMeasurement: (w) => w.text('--').first().click(),
      BgMeasurementDetail: steps((w) => w.page.goBack(), tapRow(/: \d+$/)),
      MeasureWithQC6: steps(play('QC6: no strip'), start('BG'), tap('Skip Tutorial')),
      MedicationAndActivities: play({ glucose: 160 }),
      // The checkbox is given as a locator and "Next" as a name, because Walker.tap looks for a
      // plain name among the buttons. The stops below that tick a box or choose a radio do the
      // same.
      TimePeriod: (w) => w.tap(w.find('checkbox', 'Took Insulin'), 'Next'),
      MeasurementResultBg: submitted((w) => w.tap(w.find('radio', 'Before bed'), 'Next')),
      MoodInput: tapText('Mood and Symptoms'),
      NoteTextInput: steps(tap('Done'), tapText('Notes for myself')),
      Timer: BY_NAME,
    },
  },

  'the audio-jack meter': {
    patient: 'ken',
    stops: {
      MeasureWithQA7: steps(play('QA7: no strip, falls asleep', 2), tap('Explore by myself')),
      MeasurementTutorialVideo: BY_NAME,
    },
  },

  'blood pressure': {
    patient: 'omar',
    stops: {
      AddDevice: steps(play({}), start('BP'), (w) => w.find('button', 'Add Device').waitFor()),
      MeasureWithRD6: steps(tap('Add Device'), pastTutorial),
      BpMedication: takePressure('healthy monitor'),
      MeasurementResultBp: submitted(tap('Not yet')),
      UserDevices: steps(from('Settings'), open('UserDevices')),
      DeviceForm: tapRow(/RD6|Osmi/),
      DeviceCatalog: steps(open('UserDevices'), tap('Add New Device')),
      // Works on the catalogue that the stop before has opened. Either name will do, and if both
      // are there the last match is taken.
      SelectAddDeviceMethod: (w) => w.tap(w.find('radio', /WL4|Nara/), 'Next'),
      ScanDeviceBarcode: BY_NAME,
      AddOmronBP: steps(from('Home'), open({ routeName: 'AddOmronBP', params: { title: 'Omron BP7250' } })),
    },
  },

  'a critical blood pressure': {
    patient: 'maria',
    stops: {
      TriageFirstMeasurementResultNewBp: steps(play({}), start('BP'), pastTutorial, takePressure('critically high')),
      TriageBpSymptom: tap('Yes'),
      TriageRecheckBpNotice: (w) => w.tap(w.find('checkbox', 'No, I feel fine'), 'Submit'),
      TriageMeasurementTips: BY_NAME,
      TriageSeekAssistanceBp: open({
        routeName: 'TriageSeekAssistanceBp',
        params: { ...high, hadMedicine: true, symptomsList: ['CHEST_PAIN'] },
      }),
      TriageFirstMeasurementResultBp: open({ routeName: 'TriageFirstMeasurementResultBp', params: high }),
      TriageAskForHelpBp: open({ routeName: 'TriageAskForHelpBp', params: high }),
      TriageBpMedication: BY_NAME,
      TriageSecondMeasurementResultBp: open({ routeName: 'TriageSecondMeasurementResultBp', params: high }),
    },
  },

  'the other devices': {
    patient: 'grace',
    stops: {
      MeasureWithZA8: steps(play({}), open('MeasureWithZA8'), tap('Add Device')),
      AddDeviceByScanDeviceBarcode: open({ routeName: 'AddDeviceByScanDeviceBarcode', params: { deviceModel: 'RD6' } }),
      MeasureWithBP7250: startSlowly('BP'),
      MeasureWithXP7: startSlowly('PO'),
      MeasurementResultPo: submitted(play({})),
      MeasureWithYT9C: startSlowly('TM'),
      MeasurementResultTm: submitted(play('high fever')),
      MeasureWithWL4: startSlowly('HS'),
      MeasurementResultHs: submitted(play('weights in the scale')),
      OfflineMeasurementResultHs: BY_NAME,
    },
  },

  'readings by hand': {
    patient: 'henry',
    stops: {
      MeasurementManualHs: start('HS'),
      MeasurementManualPo: start('PO'),
      MeasurementManualTm: start('TM'),
      MeasurementManualBp: steps(from('Home'), open({ routeName: 'MeasurementManualBp', params: { vitalName: 'BP' } })),
      MeasurementManualBg: steps(from('Home'), open({ routeName: 'MeasurementManualBg', params: { vitalName: 'BG' } })),
    },
  },

  'the glucose sensor': {
    patient: 'dana',
    stops: {
      // Given as a locator because the tag does not begin with "ID_": as a plain string it would
      // be taken for a button's name.
      CgmGlucosePage: (w) => w.tap(w.page.getByTestId('cgmHomeCard')),
      CGMMeasurementList: list('CGM'),
      CGMConnect: BY_NAME,
    },
  },

  'meals and symptoms': {
    patient: 'maria',
    stops: {
      FoodDiary: list('FOOD_LOG'),
      ViewFoodEntry: tapRow(/\d:\d\d/),
      EditFoodEntry: BY_NAME,
      TakeFoodPhoto: steps(list('FOOD_LOG'), tap('Add')),
      FoodPhotoPreview: shoot,
      FoodNoteTextInput: BY_NAME,
      SymptomLogList: list('SYMPTOM_LOG'),
      ViewSymptomLog: tapRow(/\d:\d\d/),
      SymptomTracker: BY_NAME,
      // Chooses the symptom in the tracker that the stop before has opened. The next stop rates
      // this one as mild, and the one after it saves the two together.
      SymptomSeverity: (w) => w.tap(w.find('checkbox', 'Nausea'), 'Next'),
      SymptomReview: (w) => w.tap(w.find('radio', 'Mild'), 'Next'),
      SymptomSavedPage: tap('Save', 'No, save only'),
      ViewSymptomLogFromMessage: open({
        routeName: 'ViewSymptomLogFromMessage',
        params: { symptoms: [{ symptom: 'Nausea', severity: 'MILD' }], createdAt: Date.now() },
      }),
    },
  },

  'the care plan': {
    patient: 'maria',
    stops: {
      Appointments: BY_NAME,
      Schedule: BY_NAME,
      Medications: BY_NAME,
      Medication: tapRow(/Lisinopril/),
      HealthRecords: BY_NAME,
      MyCarePlan: BY_NAME,
      CareTeamOverview: BY_NAME,
      ConsentForm: BY_NAME,
      ConsentFormHistory: BY_NAME,
      ConsentFormItem: tapRow(/2024/),
      Orders: BY_NAME,
      ReviewSupplies: BY_NAME,
      CreateNewOrder: tap('Next'),
      SelfModeOrderInstruction: BY_NAME,
    },
  },

  'learning and rewards': {
    patient: 'maria',
    stops: {
      Education: BY_NAME,
      MoreArticles: BY_NAME,
      EducationDetail: tapRow(/\w+ \w+ \w+ \w+/),
      OnlineActivity: steps(move('chat-activity'), from('Home'), open('Chat'), (w) =>
        w.tap(w.find('link', 'Five minutes of stretching')),
      ),
      SavedArticles: BY_NAME,
      OnlineClass: BY_NAME,
      MyPoints: BY_NAME,
      PointsHistory: BY_NAME,
      MicroClass: open({ routeName: 'MicroClass', params: { parentTemplateId: '7001' } }),
      DiscountCode: open({
        routeName: 'DiscountCode',
        params: { parentTemplateId: '7005', title: '10% off supplies', actionType: 'DISCOUNT' },
      }),
      HealthGifts: open({ routeName: 'HealthGifts', params: { parentTemplateId: '7003', title: 'Water bottle' } }),
      AddAddress: BY_NAME,
    },
  },

  'the profile': {
    patient: 'maria',
    stops: {
      UserProfile: BY_NAME,
      TakeAvatarPhoto: BY_NAME,
      AvatarPhotoPreview: shoot,
      UnitSelection: BY_NAME,
      Languages: BY_NAME,
      FontSize: BY_NAME,
      Notifications: BY_NAME,
      ClearAppStorage: BY_NAME,
      Feedback: BY_NAME,
      FAQs: BY_NAME,
      About: BY_NAME,
      PrivacyPolicy: BY_NAME,
      TermsAndConditions: BY_NAME,
      UserManuals: BY_NAME,
      QA7ManualForm: BY_NAME,
      RD6ManualForm: BY_NAME,
      WL4ManualForm: BY_NAME,
      QC6ManualForm: BY_NAME,
    },
  },

  'steps and tutorials': {
    patient: 'walter',
    stops: {
      ExerciseList: list('EXERCISE'),
      WalkingGoal: BY_NAME,
      ExerciseTracking: BY_NAME,
      OnboardingTutorials: BY_NAME,
      ExerciseOnBoardingTutorial: steps(open('ExerciseOnBoardingTutorial'), (w) =>
        w.page.getByTestId('tour-bubble').waitFor(),
      ),
      OnBoardingTutorial: steps(from('Home'), open('OnBoardingTutorial')),
      OnboardingHome: steps(from('Home'), open('OnboardingPage')),
      OnboardingPage: AROUND,
      ProgramIntro: BY_NAME,
      HealthMonitorIntro: BY_NAME,
      ProgressTrackIntro: BY_NAME,
      CareTeamIntro: BY_NAME,
      EducationIntro: BY_NAME,
    },
  },

  'what only the older back end offers': {
    patient: 'maria',
    olderBackEnd: true,
    stops: {
      // Stored tips are only fetched when the app tells the back end of another language.
      EducationTips: async (w) => {
        // Changed in the stored profile and before the reload, so that the app finds a language
        // there that differs from its own when it starts again. A walk in "zh" gets EL; one in
        // "en", like the rest, gets MN.
        profileOf(w.backend.patient('maria')).appLanguage = LANGUAGE === 'zh' ? 'EL' : 'MN';
        await w.page.reload();
        // The reload has taken the app down. Walker.open passes over a missing halvora.open
        // without an error, so opening too early could do nothing and go unnoticed.
        await w.reach('Home');
        await w.open('EducationTips');
      },
      TakeInsuranceCardPhoto: BY_NAME,
      InsuranceCardPreview: shoot,
      InsuranceCardList: tap('Submit'),
    },
  },

  'the health screening': {
    patient: 'iris',
    olderBackEnd: true,
    stops: {
      SelfAssignment: tap('Start'),
      ReviewSelfAssignment: async (w) => {
        // Answers the page that the stop before has opened. The review is then opened by its
        // route, with the visit's id and a status as its params.
        await w.tap(w.find('checkbox', 'Others'), 'Next');
        await w.open({ routeName: 'ReviewSelfAssignment', params: { visitId: visitOf(w), reviewStatus: 1 } });
      },
      // Written out instead of using the open builder: its target would be put together while the
      // module loads, when there is no back end to ask for the id.
      SelfAssignmentExtra: (w) => w.open({ routeName: 'SelfAssignmentExtra', params: { visitId: visitOf(w) } }),
    },
  },
} satisfies Record<string, Walk>;

/** Leads from a route to what can be typed there. */
export const FORMS: { [N in RouteName]?: Way } = {
  Login: tap('ID_TXT_SWITCH_PW'),
  SelectAddDeviceMethod: tap('Manual Entry'),
  SymptomTracker: tap('+ Add Another Symptom'),
  // "Sign up now" is tapped before and after a radio is chosen. Walker.tap takes the last match,
  // so if two such buttons are on the page, the second tap goes to the later one.
  OnlineClass: (w) => w.tap('Sign up now', w.find('radio'), 'Sign up now'),
  WalkingGoal: tap('Edit'),
};

/**
 * The inner mapping gives the stop names of each walk, and the index at its end joins them into
 * one union. A route outside it becomes a required key of NOT_WALKED; once it gets a stop, its
 * reason there no longer compiles and has to go.
 */
type Walked = { [W in keyof typeof WALKS]: keyof (typeof WALKS)[W]['stops'] }[keyof typeof WALKS];

/** A new route doesn't compile until it has its stop above, or its reason here. */
export const NOT_WALKED: Record<Exclude<RouteName, Walked>, string> = {
  AppLoading: 'Every walk starts with it; it has no words, and leaves by itself.',
  ScanDeviceBarcodeIAP: 'No navigator has it.',
  DeviceFormIAP: 'No navigator has it.',
};
