import { useAppState } from '#/store/useStore';
import { MeasurementTips, type Tip } from '../shared/MeasurementTips';
import { moving, still } from '../shared/MovingPicture';
import { StepTutorial, type TutorialStep } from '../shared/StepTutorial';
import * as pictures from './sugarPictures';

const TIPS: Tip[] = [
  {
    picture: moving(pictures.insertStrip),
    title: 'Insert test strip correctly',
    text: 'Hold the middle of the test strip to avoid touching the tip',
  },
  {
    picture: moving(pictures.massageFinger),
    title: 'Massage your finger',
    text: 'Rub from the base to the tip of the finger for better blood collection',
  },
  {
    picture: moving(pictures.doNotSqueeze),
    title: 'Do not squeeze',
    text: 'Avoid forcing blood sample out of the puncture site',
  },
  { picture: moving(pictures.discardLancet), title: 'Lancets are one-time use', text: 'Do not bend needle' },
];

const STEPS: TutorialStep[] = [
  { text: 'Equipment list', picture: still(pictures.Equipment) },
  { text: 'Wash hands thoroughly with warm water', picture: moving(pictures.washHands) },
  { text: 'Remove the gray cap of the lancing device', picture: moving(pictures.insertLancet) },
  {
    text: 'Twist off blue cap from the lancet and place gray cap back onto the lancing device',
    picture: moving(pictures.replaceCap),
  },
  {
    text: 'Twist the gray cap to adjust the number based on the thickness of your skin',
    picture: moving(pictures.setDepth),
  },
  { text: 'Twist white cap until you hear a click and the gray button pops up', picture: moving(pictures.cockPen) },
].map((step, index) => ({ ...step, title: `Step ${index + 1}`, sound: `QC6_Tutorial_Step_${index + 1}` }));

/** A layout of the patient's own leaves the turning of the slides to the patient. */
const useAutoScroll = () => useAppState((state) => !state.functionality.customized);

export const QC6MeasurementTips = ({ onClose }: { onClose: () => void }) => (
  <MeasurementTips tips={TIPS} autoScroll={useAutoScroll()} onClose={onClose} onStartMeasurement={onClose} />
);

export const QC6StepTutorial = (props: { onClose: () => void; playMusic: boolean }) => (
  <StepTutorial {...props} steps={STEPS} autoScroll={useAutoScroll()} onStartMeasurement={props.onClose} />
);
