// biome-ignore-all lint/correctness/useJsxKeyInIterable: each picture is drawn alone, in a frame of its own
import type { ReactElement } from 'react';
import * as events from '#/analytics/events';
import { Placed } from '#/components/illustrations/parts';
import type { ManualModel } from '#/features/settings/userManualsSlice';
import * as jack from '../../measure/qa7/jackPictures';
import * as sugar from '../../measure/qc6/sugarPictures';
import * as arm from '../../measure/rd6/armPictures';
import * as figures from './figures';

/**
 * These are components and are used as tags. The ready elements, such as figures.lancet, are
 * values and stay under the namespace.
 */
const { Arrow, Device, Held, HomeScreen, ListScreen, OnScale, ResultScreen, StatusScreen } = figures;

/**
 * ManualPictures sizes the frames by this name and the picture's index, so some names expect a
 * count: four pictures for 'equipment', three for 'threeAcross', two for 'wideAndSquare'. A name
 * without a case of its own there gets the full width for each picture.
 */
export type Arrangement =
  | 'equipment'
  | 'framed'
  | 'grid'
  | 'threeAcross'
  | 'wideAndSquare'
  | 'single'
  | 'pair'
  /** Each picture above its own line. */
  | 'lineByLine';

/**
 * A step's place in its manual is its number in the keys of its texts. A step put in before others
 * therefore shifts the keys of all that follow, and the tables must be renumbered with it.
 */
export interface ManualStep {
  arrangement: Arrangement;
  /**
   * Their count needn't be that of the lines, except with 'lineByLine': the fourth step of QC6 has
   * two pictures and four lines.
   */
  pictures: ReactElement[];
  /** The pictures carry their numbers. */
  badges?: boolean;
  /** The count of numbered lines. A single one has no number; with none, the step's own key is its paragraph. */
  lines: number;
  /**
   * 'before' puts the reminder between the pictures and the lines, so it has no place in
   * 'lineByLine', where these alternate.
   */
  reminder?: 'before' | 'after';
}

export interface Manual {
  /** Begins the keys of its texts. */
  code: string;
  /**
   * Timed while the manual's page is mounted.
   */
  timedEvent: string;
  /**
   * Besides the colours, 'light' puts the badges in the left corner instead of the right and draws
   * a box around reminders.
   */
  look: 'classic' | 'light';
  /**
   * Shows the text under the code and _reminder, such as RD6_reminder, above the first step.
   */
  opensWithReminder?: boolean;
  steps: ManualStep[];
}

/**
 * The pictures follow the order of the four lines, as the badges number them. Each call makes a
 * new object, so QA7 can add a reminder to its own without changing that of QC6.
 */
const equipment = (model: ManualModel): ManualStep => ({
  arrangement: 'equipment',
  pictures: [<Device model={model} />, figures.lancingDevice, figures.lancet, figures.testStrip],
  badges: true,
  lines: 4,
});

/**
 * Six pictures in the order of the six lines of text. QA7 shows them as a grid and QC6 line by
 * line, so a change here must go with the lines and the texts of both. The still scenes don't show
 * their movement, so two of them get an arrow, which is drawn on top.
 */
const PREPARING_THE_PEN = [
  figures.removeCap,
  <Held scene={sugar.insertLancet}>
    <Arrow to="right" x={44} y={66} />
  </Held>,
  figures.twistLancetCap,
  <Held scene={sugar.replaceCap}>
    <Arrow to="right" x={56} y={66} />
  </Held>,
  <Held scene={sugar.setDepth} />,
  <Held scene={sugar.cockPen} />,
];

/**
 * Used by both QA7 and QC6.
 */
const sugarResult = <ResultScreen vital="icon_BG_Frame_Blue" value="104" />;
/**
 * Both steps of the scale's manual start from this same picture.
 */
const weightOnHome = <HomeScreen vital="icon_Weight_Frame_Blue" />;

/**
 * Stands alone in QA7 and is the right-hand phone of the next picture. Three rows are as many as
 * fit above the button.
 */
const timePeriods = (
  <ListScreen
    rows={[
      ['breakfast', true],
      ['lunch', false],
      ['dinner', false],
    ]}
    button="iconcheck"
  />
);

/**
 * A phone runs from 46 to 154, so moved by 60 either way the two take -14 to 94 and 106 to 214.
 * That is more than the 200 units, but a 'single' frame is wide: at 343 by 230 it shows about 298
 * units across, from -49 to 249. A square frame would cut both phones off at the sides.
 */
const medicationAndPeriod = (
  <>
    <Placed x={-60} y={0}>
      <ListScreen
        rows={[
          ['iconmedication', true],
          ['iconmedication', false],
          ['iconexercise', true],
        ]}
        button="arrow-right"
      />
    </Placed>
    <Placed x={60} y={0}>
      {timePeriods}
    </Placed>
  </>
);

/**
 * Each flag becomes a row and its tick, so the first and third are ticked and the second isn't.
 */
const storedWeights = (
  <ListScreen rows={[true, false, true].map((own) => ['icon_Weight_Frame_Blue', own])} button="cloud-upload" />
);

/**
 * The record's type asks for an entry for each model. The lines of a step must match the keys in
 * the tables, or the page shows a key that has no text or leaves a text out. In the last step of
 * RD6 the device and the phone are moved 90 units apart from the middle, which only the wide frame
 * of 'wideAndSquare' has room for: at 228 by 111 it shows about 411 units across.
 */
export const MANUALS: Record<ManualModel, Manual> = {
  QA7: {
    code: 'QA7',
    timedEvent: events.TIME_EVENT_ON_QA7_MANUAL_PAGE,
    look: 'classic',
    steps: [
      { ...equipment('QA7'), reminder: 'after' },
      { arrangement: 'grid', pictures: PREPARING_THE_PEN, lines: 6, reminder: 'after' },
      { arrangement: 'grid', pictures: [<jack.InsertMeter />, <jack.InsertStrip />], lines: 2, reminder: 'after' },
      { arrangement: 'grid', pictures: [figures.prickFinger, <jack.ApplyBlood />], lines: 2, reminder: 'after' },
      { arrangement: 'grid', pictures: [<StatusScreen sign="timer-sand" />, sugarResult], lines: 2, reminder: 'after' },
      {
        arrangement: 'grid',
        pictures: [timePeriods, <StatusScreen sign="cloud-check" button="iconcheck" />],
        lines: 2,
      },
      {
        arrangement: 'threeAcross',
        pictures: [figures.openCover, figures.changeBattery, figures.closeCover],
        lines: 3,
        reminder: 'before',
      },
    ],
  },
  RD6: {
    code: 'RD6',
    timedEvent: events.TIME_EVENT_ON_RD6_MANUALS_PAGE,
    look: 'classic',
    opensWithReminder: true,
    steps: [
      {
        arrangement: 'framed',
        pictures: [
          <Held scene={arm.insertTube}>
            <Arrow to="right" x={36} y={68} />
          </Held>,
        ],
        lines: 0,
      },
      { arrangement: 'framed', pictures: [<arm.tubeToFingers.Ground />], lines: 0 },
      {
        arrangement: 'threeAcross',
        pictures: [
          <HomeScreen vital="icon_BP_Frame_Blue" />,
          <StatusScreen sign="bluetooth-connect" button="play" />,
          <Held scene={arm.atHeartLevel} />,
        ],
        badges: true,
        lines: 3,
        reminder: 'after',
      },
      {
        arrangement: 'wideAndSquare',
        pictures: [
          <>
            <Placed x={-90} y={0}>
              <Device model="RD6" />
            </Placed>
            <Placed x={90} y={0}>
              <ResultScreen vital="icon_BP_Frame_Blue" value="118/76" pulse="72" />
            </Placed>
          </>,
          figures.notesScreen,
        ],
        badges: true,
        lines: 2,
      },
    ],
  },
  WL4: {
    // The tables hold the scale's texts under its sister model's code.
    code: 'WL6',
    timedEvent: events.TIME_EVENT_ON_WL4_MANUALS_PAGE,
    look: 'classic',
    opensWithReminder: true,
    steps: [
      {
        arrangement: 'grid',
        pictures: [
          weightOnHome,
          <OnScale />,
          <OnScale sign="iconcheck" />,
          <ResultScreen vital="icon_Weight_Frame_Blue" value="78.4" />,
          figures.detailsScreen,
          figures.notesScreen,
        ],
        badges: true,
        lines: 6,
      },
      {
        arrangement: 'grid',
        pictures: [
          weightOnHome,
          <OnScale sign="bluetooth" />,
          <StatusScreen sign="icon_Weight_Frame_Blue" button="cloud-upload" />,
          storedWeights,
        ],
        badges: true,
        lines: 4,
      },
    ],
  },
  QC6: {
    code: 'QC6',
    timedEvent: events.TIME_EVENT_ON_QC6_MANUAL_PAGE,
    look: 'light',
    steps: [
      equipment('QC6'),
      { arrangement: 'lineByLine', pictures: PREPARING_THE_PEN, badges: true, lines: 6, reminder: 'after' },
      {
        arrangement: 'pair',
        pictures: [<Held scene={sugar.washHands} />, <Held scene={sugar.massageFinger} />],
        badges: true,
        lines: 1,
      },
      {
        arrangement: 'pair',
        pictures: [
          <StatusScreen sign="bluetooth" />,
          <Held scene={sugar.insertStrip}>
            <Arrow to="up" x={140} y={146} />
          </Held>,
        ],
        badges: true,
        lines: 4,
        reminder: 'after',
      },
      {
        arrangement: 'pair',
        pictures: [figures.prickFinger, <Held scene={sugar.applyBlood} />],
        badges: true,
        lines: 2,
        reminder: 'after',
      },
      { arrangement: 'single', pictures: [figures.analysingMeter], lines: 1, reminder: 'after' },
      { arrangement: 'single', pictures: [medicationAndPeriod], lines: 2 },
      { arrangement: 'single', pictures: [sugarResult], lines: 1 },
      {
        arrangement: 'single',
        pictures: [
          <Held scene={sugar.ejectStrip}>
            <Arrow to="down" x={160} y={92} />
          </Held>,
        ],
        lines: 1,
      },
    ],
  },
};
