import { fireEvent, render, screen } from '@testing-library/react-native';
import { renderWithStore } from '#/testing/componentsTesting';
import { Text } from '../Text';
import { AutoDisappear } from './AutoDisappear';
import { TutorialPromptBubble } from './TutorialPromptBubble';
import { TutorialTipBox } from './TutorialTipBox';

const SKIP = 'Skip tutorial for now';

test('the buttons of a tutorial', () => {
  const calls: string[] = [];
  const bubble = (props: object) => (
    <TutorialPromptBubble
      mainButtonTitle=""
      secondButtonTitle=""
      onContinue={() => calls.push('continue')}
      onSkip={() => calls.push('skip')}
      {...props}
    />
  );
  const { rerender } = renderWithStore(bubble({}));
  fireEvent.press(screen.getByText('Continue'));
  fireEvent.press(screen.getByText(SKIP));
  expect(calls).toEqual(['continue', 'skip']);

  rerender(bubble({ notShowSecondButton: true, mainButtonTitle: 'Sure' }));
  expect(screen.getByText('Sure')).toBeTruthy();
  expect(screen.queryByText(SKIP)).toBeNull();
  rerender(bubble({ notShowButtons: true, mainButtonTitle: 'Sure' }));
  expect(screen.queryByText('Sure')).toBeNull();
});

test('a tip can be skipped only when the screen offers it', () => {
  const { rerender } = renderWithStore(<TutorialTipBox imageName="point_up" content="Tap" />);
  expect(screen.queryByText(SKIP)).toBeNull();
  rerender(<TutorialTipBox imageName="point_up" content="Tap" onSkip={() => {}} />);
  expect(screen.getByText(SKIP)).toBeTruthy();
});

describe('a notice that goes by itself', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const notice = (disappear?: () => void, disappearTime = 3000) => (
    <AutoDisappear disappear={disappear} disappearTime={disappearTime}>
      <Text>Saved</Text>
    </AutoDisappear>
  );

  test('runs the latest action once, at the time set first', () => {
    const first = jest.fn();
    const latest = jest.fn();
    const { rerender } = render(notice(first));
    jest.advanceTimersByTime(1000);
    rerender(notice(latest, 9000));
    jest.advanceTimersByTime(1999);
    expect(latest).not.toHaveBeenCalled();
    jest.advanceTimersByTime(20_000);
    expect(latest).toHaveBeenCalledTimes(1);
    expect(first).not.toHaveBeenCalled();
  });

  test('runs nothing when it was removed first or has no time', () => {
    const disappear = jest.fn();
    render(notice(disappear)).unmount();
    render(notice(disappear, 0));
    jest.advanceTimersByTime(20_000);
    expect(disappear).not.toHaveBeenCalled();
    expect(screen.getByText('Saved')).toBeTruthy();
  });
});
