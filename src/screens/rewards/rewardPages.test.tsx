import { useNavigation } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { loadRedeemTemplatesList } from '#/features/rewards/redeemSlice';
import type { RewardItem } from '#/features/rewards/rewardItems';
import { orderRequestOf } from '#/features/settings/orderAddress';
import { navigate } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import * as phone from '#/platform/doubles/phone';
import { shownVideo } from '#/platform/doubles/video';
import { useAppState } from '#/store/useStore';
import { renderIn } from '#/testing/AppFrame';
import { renderWithStore } from '#/testing/componentsTesting';
import { settled } from '#/testing/localBackend';
import { setOnline } from '#/testing/measurementsTesting';
import { openPages, pressBack, settle, startClock } from '#/testing/resultsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { MyPointsPage } from './MyPointsPage';
import { Price, pageOfReward } from './RewardList';
import { addressLines, shippedTo, shippingAddressOf } from './store/shipping';
import { SurveyCard } from './video/classCards';
import { MicroClassPage } from './video/MicroClassPage';
import { VideoPlayerView } from './video/VideoPlayerView';

function FirstClass() {
  const navigation = useNavigation();
  const item = useAppState(({ redeem }) => redeem.data.at(0));
  const route = { params: { parentTemplateId: item?.parentTemplateId } };
  return item && <MicroClassPage {...({ navigation, route } as object as ScreenProps<'MicroClass'>)} />;
}

test.each([
  ['VIDEO', 'Health Services', 'MicroClass'],
  ['PHYSICAL_GIFT', 'DISCOUNT', 'HealthGifts'],
  ['', 'DISCOUNT', 'DiscountCode'],
  ['', 'VIRTUAL_CLASS', 'MicroClass'],
  ['', 'Halvora Gifts', undefined],
] as const)('a reward with the action "%s" in %s opens %s', (action, category, routeName) => {
  expect(pageOfReward({ action, category, parentTemplateId: '1', title: 'A' })).toEqual(
    routeName ? expect.objectContaining({ routeName }) : null,
  );
});

test('rewards that were opened off line come with the network, and stay at hand when it comes back', async () => {
  const { app } = signedInApp(true);
  renderIn(app, <MyPointsPage {...({ route: {} } as ScreenProps<'MyPoints'>)} />);
  act(() => setOnline(app, true));
  await act(settled);
  expect(screen.getByText('Water bottle')).toBeOnTheScreen();
  act(() => setOnline(app, false));
  act(() => setOnline(app, true));
  expect(app.store.getState().redeem.redeemTemplates.loading).toBe(false);
});

test('rewards whose second part was lost come when the network is back', async () => {
  const { app, backend } = signedInApp(true, 'maria', { netInfo: { isConnected: true } });
  backend.faults.add({ kind: 'drop', path: 'redeem', times: 1 });
  renderIn(app, <MyPointsPage {...({ route: {} } as ScreenProps<'MyPoints'>)} />);
  await act(settled);
  expect(screen.queryByText('Water bottle')).toBeNull();
  act(() => setOnline(app, false));
  act(() => setOnline(app, true));
  await act(settled);
  expect(screen.getByText('Water bottle')).toBeOnTheScreen();
});

test('a shipment that the back end knows only in part leaves out what is missing', () => {
  const address = { streetName: '1 Elm St', unit: '4', city: '', state: 'TX', postCode: '78701' };
  expect(addressLines(shippedTo({ address }))).toEqual(['1 Elm St #4', 'TX 78701']);
  expect(addressLines(shippedTo(null))).toEqual([]);
});

test('a reward without a price costs as much in the list as on its page', () => {
  const item = { id: '1', title: 'Class', category: 'VIRTUAL_CLASS', points: null } as unknown as RewardItem;
  renderWithStore(<Price item={item} />);
  expect(screen.getByText('9,999 points ›')).toBeOnTheScreen();
});

test('a gift goes to the number itself, whether the profile has its country code or not', () => {
  const address = {
    name: '',
    phoneNumber: '+15550100001',
    streetName: '',
    unit: '',
    city: '',
    state: '',
    postCode: '',
  };
  expect(addressLines(address)).toEqual(['(555) 010-0001']);
  expect(shippingAddressOf(address).phone.number).toBe('5550100001');
  expect(orderRequestOf(address, false, '').phone.number).toBe('5550100001');
});

test('a page that opens over a full screen video stops it, and stands upright', async () => {
  startClock();
  const turnScreen = jest.spyOn(phone, 'turnScreen');
  const { dispatch } = openPages({ Home: FirstClass });
  act(() => void dispatch(loadRedeemTemplatesList()));
  await settle();
  act(() => shownVideo()?.onLoad?.(600));
  for (const control of ['Play', 'Full screen']) fireEvent.press(screen.getByLabelText(control));
  const state = () => [shownVideo()?.playing, ...(turnScreen.mock.lastCall ?? [])];
  expect(state()).toEqual([true, 'sideways']);
  await act(async () => navigate('Chat'));
  expect(state()).toEqual([false, 'upright']);
  await pressBack();
  expect(state()).toEqual([true, 'with the phone']);
  jest.useRealTimers();
});

test('the survey after a video has all that was said right before "Submit"', () => {
  const onAnswer = jest.fn();
  renderWithStore(<SurveyCard onAnswer={onAnswer} />);
  const comment = screen.getByPlaceholderText('Tap to leave comments here');
  fireEvent.press(screen.getByLabelText('1 / 5'));
  fireEvent.changeText(comment, 'I lik');
  act(() => {
    fireEvent.press(screen.getByLabelText('5 / 5'));
    fireEvent.changeText(comment, 'I like it');
    fireEvent.press(screen.getByText('Submit'));
  });
  expect(onAnswer.mock.calls).toMatchObject([[{ comment: 'I like it', surveys: [{ rating: 5 }] }]]);
});

describe('the player', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const player = (maxDuration: number) => (
    <VideoPlayerView
      videoUrl="https://example.com/class.mp4"
      maxDuration={maxDuration}
      fullScreen={false}
      onShrinkScreen={() => {}}
      refresh={() => {}}
    />
  );
  const press = (name: string) => {
    act(() => jest.advanceTimersByTime(800));
    fireEvent.press(screen.getByLabelText(name));
  };
  const reach = (seconds: number) => act(() => shownVideo()?.onProgress?.(seconds));

  test('keeps within its preview until the limit is lifted', async () => {
    const view = renderWithStore(player(75));
    await act(async () => {});
    act(() => shownVideo()?.onLoad?.(600));
    expect(screen.getByText('Video preview')).toBeOnTheScreen();
    press('Play');
    reach(4);
    press('Video controls');
    press('Back 10 seconds');
    reach(70);
    press('Forward 10 seconds');
    expect(screen.getByText('01:15 / 01:15')).toBeOnTheScreen();

    reach(76);
    expect(shownVideo()?.playing).toBe(false);
    expect(screen.getByText('Watch again')).toBeOnTheScreen();
    view.rerender(player(-1));
    press('Play');
    expect(screen.queryByText('Watch again')).toBeNull();
    reach(76);
    expect(shownVideo()).toMatchObject({ playing: true, seeks: [0, 75, 0] });

    press('Video controls');
    expect(screen.getByText('01:16 / 10:00')).toBeOnTheScreen();
    act(() => jest.advanceTimersByTime(5000));
    expect(screen.queryByLabelText('Pause')).toBeNull();
  });
});
