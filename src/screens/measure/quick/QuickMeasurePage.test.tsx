import { act } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { NO_QUICK_SESSION } from '#/devices/sessions/quickSession';
import * as thermometer from '#/devices/sessions/yt9c/measureWithYT9CSlice';
import { renderWithStore } from '#/testing/componentsTesting';
import { PROBE_IN_EAR } from './guidePictures';
import { QuickMeasurePage } from './QuickMeasurePage';

const LOOK = {
  model: 'YT9C',
  beforeConnecting: 'Turn it on',
  howToStart: 'Place the probe',
  guide: PROBE_IN_EAR,
  whereToAdd: '',
  contactEvent: '',
};

test('a screen reader is told what to do as soon as the device is connected', () => {
  jest.useFakeTimers();
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockReset();
  const page = (state: object) => (
    <QuickMeasurePage look={LOOK} session={{ ...NO_QUICK_SESSION, ...state }} operations={thermometer} />
  );
  const { rerender } = renderWithStore(page({ connecting: true }));
  act(() => jest.advanceTimersByTime(2000));
  rerender(page({ connected: true }));
  act(() => jest.advanceTimersByTime(2000));
  expect(announce.mock.calls.map(([words]) => words)).toEqual(['Place the probe']);
  jest.useRealTimers();
});
