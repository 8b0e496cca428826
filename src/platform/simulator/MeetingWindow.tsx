/*
 * Draws the simulated meeting from the state kept in ./meeting and holds none of its own. Each
 * change there renders the window again, and the buttons only call that module's functions, whose
 * changes come back the same way. It shows nothing, a small tile or the full window, depending on
 * the phase and on whether the meeting is minimized.
 */
import { useSyncExternalStore } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { isOpen, simulatedMeetingModule as module, simulatedMeeting, watchMeeting, windowControls } from './meeting';

interface ControlProps {
  name: string;
  style?: object;
  onPress: () => void;
}

/**
 * The handler is called without the press event, so functions of the meeting module can be passed
 * as they are. The given style comes last and wins: Leave's red replaces the grey of the control.
 */
const Control = ({ name, style, onPress }: ControlProps) => (
  <Pressable role="button" onPress={() => onPress()} style={[styles.control, style]}>
    <Text style={styles.words}>{name}</Text>
  </Pressable>
);

/** Lies over the app as the meeting service's own window does, without picture or sound. */
export function MeetingWindow() {
  // This works because every change puts a new object in place of the old one; a meeting changed
  // in place would not be drawn again. The hook has to stay above the early returns, so that it
  // runs in every render.
  const meeting = useSyncExternalStore(watchMeeting, simulatedMeeting);
  const { phase, clinicName, meetingNumber, displayName, minimized, videoMuted, audioMuted } = meeting;
  if (!isOpen(meeting)) return null;
  // Looked at only while the meeting is open, so the tile goes away with the meeting, too.
  if (minimized)
    return <Control name="Back to the meeting" style={styles.tile} onPress={module.resumeOngoingMeeting} />;
  return (
    <View role="region" aria-label="Simulated meeting" style={styles.window}>
      <Text style={[styles.words, styles.large]}>{clinicName}</Text>
      <Text style={styles.words}>{`Simulated meeting ${meetingNumber}`}</Text>
      <View style={styles.picture}>
        <Text style={[styles.words, styles.large]}>{phase === 'connecting' ? 'Connecting…' : displayName}</Text>
        {videoMuted && <Text style={styles.words}>Camera off</Text>}
      </View>
      <View style={styles.row}>
        <Control name={audioMuted ? 'Unmute' : 'Mute'} onPress={windowControls.switchAudio} />
        <Control name={videoMuted ? 'Start video' : 'Stop video'} onPress={module.switchVideo} />
        <Control name="Minimize" onPress={module.minimizeMeetingWindow} />
        <Control name="Leave" style={styles.leave} onPress={windowControls.leave} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { ...StyleSheet.absoluteFill, gap: 12, padding: 16, paddingVertical: 48, backgroundColor: '#1B1D21' },
  picture: { flex: 1, justifyContent: 'center', gap: 8, borderRadius: 12, backgroundColor: '#33373E' },
  words: { color: 'white', fontSize: 15, textAlign: 'center' },
  large: { fontSize: 20, fontWeight: 'bold' },
  row: { flexDirection: 'row', gap: 8 },
  control: { flexGrow: 1, justifyContent: 'center', minHeight: 48, borderRadius: 8, backgroundColor: '#33373E' },
  leave: { backgroundColor: '#C62828' },
  tile: { position: 'absolute', top: 64, left: 12, width: 96, height: 72, padding: 8, backgroundColor: '#1B1D21' },
});
