import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Svg from 'react-native-svg';
import {
  AllowCamera,
  AllowContacts,
  AllowNotifications,
  HealthScreening,
  QuitOnboarding,
  SadMan,
  SkipOnboarding,
  StartOnboarding,
  Success,
  WalkingMan,
} from './popups';
import { ReviewResults, SmartData, TakeMeasurement, Visit } from './walkthrough';

interface Picture {
  Scene: ComponentType;
  viewBox: string;
}

const inPopup = (Scene: ComponentType): Picture => ({ Scene, viewBox: '0 0 150 90' });
const onWholePage = (Scene: ComponentType): Picture => ({ Scene, viewBox: '0 0 324 300' });

const PICTURES: Record<string, Picture> = {
  'skipImage.png': inPopup(SkipOnboarding),
  'startImage.png': inPopup(StartOnboarding),
  'illustration_walking_man.png': inPopup(WalkingMan),
  'illustration_sad_man.png': inPopup(SadMan),
  'illustration_QuitOnboarding_2.png': inPopup(QuitOnboarding),
  'point_pop-up_notification.png': inPopup(AllowNotifications),
  'point_pop-up_camera.png': inPopup(AllowCamera),
  'point_pop-up_contact.png': inPopup(AllowContacts),
  'health-screening.png': inPopup(HealthScreening),
  'success.png': { Scene: Success, viewBox: '0 0 90 90' },
  'take_measurement.jpg': onWholePage(TakeMeasurement),
  'visit.jpg': onWholePage(Visit),
  'smart_data.jpg': onWholePage(SmartData),
  'review_results.jpg': onWholePage(ReviewResults),
};

interface IllustrationProps {
  name: string;
  width: number | `${number}%`;
  height: number | `${number}%`;
  style?: StyleProp<ViewStyle>;
}

/** A picture by its name, as large as the frame allows; a name without a picture leaves the frame empty. */
export function Illustration({ name, width, height, style }: IllustrationProps) {
  if (!Object.hasOwn(PICTURES, name)) return null;
  const { Scene, viewBox } = PICTURES[name];
  return (
    <Svg width={width} height={height} viewBox={viewBox} style={style}>
      <Scene />
    </Svg>
  );
}
