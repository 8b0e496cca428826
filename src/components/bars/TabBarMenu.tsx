import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { timeEvent, track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { t } from '#/i18n/translator';
import { nextTurn } from '#/lib/nextTurn';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';
import { useLeadingEdge } from '../buttons/useLeadingEdge';
import { HintLayer } from '../hints/HintLayer';
import { TooltipBubble } from '../hints/TooltipBubble';
import { useOneTimeHint } from '../hints/useOneTimeHint';
import { Icon } from '../icons/Icon';
import { Text, TouchableOpacity } from '../Text';
import { testTag } from '../testTag';
import { fitText } from '../theme/fitText';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

const GROUP_ICONS: Record<VitalGroupName, string> = {
  BG: 'icon_BG_Frame_Blue',
  BP: 'icon_BP_Frame_Blue',
  HS: 'icon_Weight_Frame_Blue',
  PO: 'icon_BO_Frame_Blue',
  TM: 'icon_Temp_Frame_Blue',
  AM: 'iconexercise_navy',
  CGM: 'icon_BG_Frame_Blue',
};

const GROUP_EVENTS: Partial<Record<VitalGroupName, string>> = {
  BG: events.CLICK_BLOOD_SUGAR_ON_PLUS_PAGE,
  BP: events.CLICK_BLOOD_PRESSURE_ON_PLUS_PAGE,
  HS: events.CLICK_WEIGHT_ON_PLUS_PAGE,
  PO: events.CLICK_SPO2_ON_PLUS_PAGE,
  TM: events.CLICK_TM_ON_PLUS_PAGE,
};

const BUTTONS = {
  food: {
    id: 'FOOD_LOG',
    label: 'Food Diary',
    icon: 'icon_Food_Frame_Blue',
    event: events.CLICK_FOOD_DIARY_ON_PLUS_PAGE,
    route: 'TakeFoodPhoto',
  },
  chat: {
    id: 'CHAT',
    label: 'Message',
    icon: 'icon_Chat_Frame_Blue',
    event: events.CLICK_MESSAGE_ON_PLUS_PAGE,
    route: 'Chat',
  },
  testPlan: { id: 'TESTING_PLAN', label: 'Vitals Guide', icon: 'icon_Plan_Frame_Blue', event: null, route: 'Schedule' },
  symptom: {
    id: 'SYMPTOM_TRACKER',
    label: 'Symptom',
    icon: 'emoticon-sad-outline',
    event: events.CLICK_SYMPTOM_LOG_ON_PLUS_PAGE,
    route: 'SymptomTracker',
  },
  timer: {
    id: 'TIMER',
    label: 'Timer',
    icon: 'icon_Timer_Frame_Blue1',
    event: events.CLICK_TIMER_ON_PLUS_PAGE,
    route: 'Timer',
  },
} as const;

type ShortcutKey = keyof typeof BUTTONS;
export type ShortcutRoute = (typeof BUTTONS)[ShortcutKey]['route'];

const SHORTCUT_ROWS: Record<'withBg' | 'withoutBg', ShortcutKey[][]> = {
  withBg: [
    ['food', 'chat'],
    ['testPlan', 'symptom', 'timer'],
  ],
  withoutBg: [['food', 'chat', 'testPlan'], ['symptom']],
};

/** Presses on the measure buttons that follow each other faster than this count as one. */
const MEASURE_PAUSE = 1000;

export interface TabBarMenuProps {
  /** In the order of their buttons. */
  supportedVitalGroups: VitalGroup[];
  consentFormSigned: boolean;
  isSelfMode: boolean;
  showFoodDiaryIntroduction: boolean;
  readableVersion: string;
  onMeasure: (group: VitalGroup) => void;
  onOpen: (route: ShortcutRoute) => void;
  onClose: () => void;
}

/** What the plus button opens: the quickest way to a reading and to the daily logs. */
export function TabBarMenu(props: TabBarMenuProps) {
  const { supportedVitalGroups: groups, consentFormSigned, isSelfMode } = props;
  const isFirstPress = useLeadingEdge(MEASURE_PAUSE);
  const hint = useOneTimeHint({
    storageKey: 'symptom_tracker_tab_tooltip_shown',
    version: '1.30.0',
    readableVersion: props.readableVersion,
  });

  useEffect(() => {
    track(events.EVENT_SHOWED_PLUS_PAGE);
    timeEvent(events.TIME_EVENT_ON_PLUS_PAGE);
    return () => track(events.TIME_EVENT_ON_PLUS_PAGE);
  }, []);

  const pressMeasure = (group: VitalGroup) => {
    if (!consentFormSigned && !isSelfMode) return;
    if (!isFirstPress()) return;
    const event = GROUP_EVENTS[group.name];
    if (event) track(event);
    props.onMeasure(group);
  };

  const pressShortcut = ({ event, route }: (typeof BUTTONS)[ShortcutKey]) => {
    if (event) track(event);
    props.onClose();
    nextTurn(() => props.onOpen(route));
  };

  const groupRows = groups.length > 3 ? [groups.slice(0, 3), groups.slice(3)] : [groups];
  const shortcutRows = SHORTCUT_ROWS[groups.some(({ name }) => name === 'BG') ? 'withBg' : 'withoutBg'];

  return (
    <View style={styles.menu}>
      <SectionTitle title="MEASURE" />
      {groupRows.map((row, index) => (
        <View key={index} style={styles.row}>
          {row.map((group) => (
            <RoundButton
              key={group.name}
              id={group.name}
              icon={GROUP_ICONS[group.name]}
              color={consentFormSigned ? Colors.mainColor : Colors.inactive}
              inRow={row.length}
              label={t(group.description).replace(' ', '\n')}
              onPress={() => pressMeasure(group)}
            />
          ))}
        </View>
      ))}

      <SectionTitle title="ADD" />
      {shortcutRows.map((row, index) => (
        <View key={index} style={styles.row}>
          {row.map((key) => (
            <RoundButton
              key={key}
              id={BUTTONS[key].id}
              icon={BUTTONS[key].icon}
              color={Colors.mainColor}
              inRow={row.length}
              label={t(BUTTONS[key].label)}
              pointedAt={key === 'food' && props.showFoodDiaryIntroduction}
              onPress={() => pressShortcut(BUTTONS[key])}
            />
          ))}
        </View>
      ))}

      <HintLayer visible={hint.shown} onClose={hint.close}>
        <TooltipBubble content={t('Start to log symptoms now')} style={styles.hint} />
      </HintLayer>
    </View>
  );
}

function SectionTitle({ title }: { title: string }) {
  const { f18 } = useFontStyle();
  return (
    <View style={styles.title}>
      <View style={styles.rule} />
      <Text role="heading" style={[styles.titleText, f18]}>
        {t(title)}
      </Text>
      <View style={styles.rule} />
    </View>
  );
}

interface RoundButtonProps {
  id: string;
  icon: string;
  color: string;
  /** How many buttons share the row. */
  inRow: number;
  /** Wraps between words; a long word makes it smaller. */
  label: string;
  /** A hand draws attention to the button. */
  pointedAt?: boolean;
  onPress: () => void;
}

function RoundButton({ id, icon, color, inRow, label, pointedAt, onPress }: RoundButtonProps) {
  const { f16 } = useFontStyle();
  const { width } = useWindowDimensions();
  return (
    <View style={styles.cell}>
      <TouchableOpacity {...testTag(`PLUS_${id}`, label)} once role="button" onPress={onPress} style={styles.button}>
        <View style={styles.disc}>
          <Icon name={icon} size={44} color={color} />
          {pointedAt && (
            <View style={styles.pointer}>
              <Icon name="point_up" size={18} color="white" style={styles.hand} />
            </View>
          )}
        </View>
        <Text style={[styles.label, fitText(label.split(/\s/), f16, width / inRow - 12)]}>{label}</Text>
      </TouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  menu: { alignSelf: 'stretch', alignItems: 'center', paddingVertical: 12 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 12 },
  titleText: { color: Colors.title, fontWeight: 'bold' },
  rule: { width: 48, height: 1, borderWidth: 1, borderStyle: 'dashed', borderColor: Colors.inactive },
  row: { flexDirection: 'row', alignSelf: 'stretch' },
  cell: { flex: 1, alignItems: 'center', marginBottom: 12, paddingHorizontal: 6 },
  button: { alignItems: 'center' },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 72,
    height: 72,
    borderRadius: 36,
    backgroundColor: 'white',
    marginBottom: 6,
  },
  label: { color: Colors.title, textAlign: 'center' },
  pointer: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.mainColor,
  },
  hand: { transform: [{ rotate: '-45deg' }] },
  hint: { position: 'absolute', bottom: '26%', left: 24, right: 24, height: 'auto', minHeight: 80, borderRadius: 12 },
});
