/*
 * Turns a picture name into a drawn scene. A table built once at load pairs each name with a
 * component and with the coordinate area that component was drawn for, and Illustration looks the
 * name up and puts the scene into an Svg of the requested size. Scenes take no props, so whatever
 * varies between them, such as the icon and colour given to onDisc, is fixed when the table is
 * built.
 */
import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Svg from 'react-native-svg';
import { ChatWithUs, FoodLog, Goals, Programme, Reading, ShareProgress } from './introductions';
import { AllowSteps, Bell, HealthData, onDisc, PaperPlane, StepCounter, Warning } from './logs';
import { CareTeam, Celebration, Crown, Gifts, PointAtRow } from './notices';
import { INK } from './parts';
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
  /**
   * Must match the coordinates used inside Scene; a wrong area would crop the scene or shrink it
   * into a corner.
   */
  viewBox: string;
}

/**
 * For example, in a frame of 300 by 200 the scale is the smaller of 2 and 2.22, so the scene
 * covers 300 by 180 with 10 left free above and below.
 */
const inPopup = (Scene: ComponentType): Picture => ({ Scene, viewBox: '0 0 150 90' });
const square = (Scene: ComponentType): Picture => ({ Scene, viewBox: '0 0 90 90' });
const onWholePage = (Scene: ComponentType): Picture => ({ Scene, viewBox: '0 0 324 300' });

/**
 * The onDisc calls belong here and not in a render: each call returns a new component type, and
 * React would remount the scene whenever the type changed.
 */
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
  'illustration_celebration_man.png': inPopup(Celebration),
  'point_profile_onboarding.png': inPopup(PointAtRow),
  'care_team.png': inPopup(CareTeam),
  'icon_gifts_promotion.png': { Scene: Gifts, viewBox: '0 0 90 90' },
  'reward_gifts_home.png': square(Gifts),
  'new_graphic_icon_crown.png': square(Crown),
  'reward_progress.png': square(onDisc('star', INK.sun)),
  'reward_class.png': square(onDisc('play', INK.blue)),
  'reward_discount.png': square(onDisc('gift-outline', INK.coral)),
  'success.png': { Scene: Success, viewBox: '0 0 90 90' },
  'Google_Fit.png': square(StepCounter),
  'Apple_Health.png': square(HealthData),
  'Apple_Health_Prompt.png': inPopup(AllowSteps),
  'illustration_bell.png': square(Bell),
  'exitWarning.png': square(Warning),
  'send-icon.png': square(PaperPlane),
  'skip_onboarding.png': inPopup(SkipOnboarding),
  'finish.png': inPopup(Celebration),
  'take_measurement.jpg': onWholePage(TakeMeasurement),
  'program.jpg': onWholePage(Programme),
  'food_log.jpg': onWholePage(FoodLog),
  'share_progress.jpg': onWholePage(ShareProgress),
  'performance.jpg': onWholePage(Goals),
  'chat_w_us.jpg': onWholePage(ChatWithUs),
  'education.jpg': onWholePage(Reading),
  'What_s_program.png': square(onDisc('iconclinic', INK.blue)),
  'Monitor_health.png': square(onDisc('heart-pulse', INK.coral)),
  'Track_progress.png': square(onDisc('careplan-chart-icon', INK.teal)),
  'Team_support.png': square(onDisc('icon_Chat_Frame_Blue', INK.blue)),
  'Learning.png': square(onDisc('education', INK.coral)),
  'visit.jpg': onWholePage(Visit),
  'smart_data.jpg': onWholePage(SmartData),
  'review_results.jpg': onWholePage(ReviewResults),
};

interface IllustrationProps {
  /**
   * Has to equal a key of the table exactly, with its extension and its upper and lower case.
   */
  name: string;
  width: number | `${number}%`;
  height: number | `${number}%`;
  style?: StyleProp<ViewStyle>;
}

/** A picture by its name, as large as the frame allows; a name without a picture leaves the frame empty. */
export function Illustration({ name, width, height, style }: IllustrationProps) {
  // Tests own keys only. A plain lookup of a name such as "constructor" would find an inherited
  // member and go on without a Scene.
  if (!Object.hasOwn(PICTURES, name)) return null;
  const { Scene, viewBox } = PICTURES[name];
  return (
    <Svg width={width} height={height} viewBox={viewBox} style={style}>
      <Scene />
    </Svg>
  );
}
