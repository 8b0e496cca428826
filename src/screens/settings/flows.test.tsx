import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import * as places from '#/api/placesApi';
import { newPhotoSaved } from '#/features/settings/avatarSlice';
import { insuranceCardList } from '#/features/settings/insuranceCardSlice';
import { type OrderAddress, orderRequestOf } from '#/features/settings/orderAddress';
import { updateAddress } from '#/features/settings/orderSuppliesSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { openedAddresses, resetAddresses } from '#/platform/doubles/openAddress';
import { requestedPermissions, resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { makePhoto, putInAlbum } from '#/platform/doubles/pictures';
import { renderIn } from '#/testing/AppFrame';
import { settled } from '#/testing/localBackend';
import { onlineApp } from '#/testing/logsTesting';
import { createTestApp } from '#/testing/testApp';
import { ordersOf } from '../../../local-backend/domains/orders';
import { SelectAddDeviceMethodContainer } from '../devices/SelectAddDeviceMethod';
import { CareTeamScreen } from './CareTeamScreen';
import { InsuranceCardListScreen } from './pictures/InsuranceCardListScreen';
import { PictureButton } from './pictures/PictureButton';
import { CreateNewOrderScreen } from './supplies/CreateNewOrderScreen';

afterEach(() => jest.restoreAllMocks());

test.each([
  ['denied', ['settings'], true],
  ['granted', [], false],
] as const)('Android asks for the camera before it leaves the sheet: %s', async (answer, opened, sheetStays) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  resetAddresses();
  setPermission('camera', 'denied', answer);
  renderIn(createTestApp(), <PictureButton />);
  fireEvent.press(screen.getByLabelText('Profile picture'));
  await act(async () => fireEvent.press(await screen.findByText('TAKE A PHOTO')));
  expect([openedAddresses, screen.queryByText('TAKE A PHOTO') !== null]).toEqual([opened, sheetStays]);
});

test('a double tap asks the phone for the camera once: Android takes a second question for a refusal', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  resetPermissions();
  const app = createTestApp();
  const doubleTap = (text: string) =>
    act(async () => {
      for (let taps = 0; taps < 2; taps += 1) fireEvent.press(screen.getByText(text));
    });
  renderIn(app, <PictureButton />);
  fireEvent.press(screen.getByLabelText('Profile picture'));
  await doubleTap('TAKE A PHOTO');
  screen.unmount();
  renderIn(app, <SelectAddDeviceMethodContainer />);
  await doubleTap('Scan QR Code');
  expect(requestedPermissions).toEqual(['camera', 'camera']);
});

test.each([
  ['UserProfile', 1],
  ['AvatarPhotoPreview', 0],
  ['MeasureWithBP7250', 0],
] as const)('a late picture of the album opens and replaces nothing elsewhere: %s', async (routeName, opened) => {
  setPermission('photos', 'granted');
  putInAlbum({ width: 4000, height: 2000 });
  const app = createTestApp();
  const navigate = jest.fn();
  app.navigation = { dispatch: navigate, navigate, goBack: navigate };
  const other = makePhoto({ width: 600, height: 600 });
  app.store.dispatch(newPhotoSaved(other));
  renderIn(app, <PictureButton />);
  fireEvent.press(screen.getByLabelText('Profile picture'));
  fireEvent.press(await screen.findByText('PHOTO FROM ALBUM'));
  app.store.dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName });
  await act(settled);
  expect(navigate).toHaveBeenCalledTimes(opened);
  expect(app.store.getState().avatar.uri === other.uri).toBe(opened === 0);
});

test('a success that came after the form had closed does not stand in for the next order', () => {
  const app = createTestApp();
  const request = orderRequestOf(app.store.getState().orderSupplies.address, false, '');
  const newOrder = { ...request, id: '1', status: 'PROCESSING', createdAt: '2026-01-01' };
  app.store.dispatch({ type: 'ORDER_SUPPLIES::RESOLVE_SUBMIT_ORDER', newOrder });
  renderIn(app, <CreateNewOrderScreen />);
  expect(screen.getByText('Who will receive it?')).toBeTruthy();
});

test('supplies go to the address as it was typed last', async () => {
  const { app, patient } = onlineApp(true, 'maria');
  renderIn(app, <CreateNewOrderScreen />);
  const typed = { name: 'Maria', phoneNumber: '5551234567', streetName: '1 Main St', city: 'Fresno', state: 'CA' };
  act(() => {
    for (const [field, text] of Object.entries(typed)) {
      app.store.dispatch(updateAddress(field as keyof OrderAddress, text));
    }
    app.store.dispatch(updateAddress('postCode', '9370'));
  });
  act(() => {
    fireEvent.changeText(screen.getByLabelText('Zip code'), '93701');
    fireEvent.press(screen.getByText('Submit'));
  });
  await act(settled);
  expect(ordersOf(patient)[0].shipTo?.address).toMatchObject({ postCode: '93701' });
});

test('no list of addresses opens over the field that the patient has gone on to', async () => {
  jest.useFakeTimers();
  jest
    .spyOn(places, 'suggestAddresses')
    .mockResolvedValue([{ place_id: 'p', description: '1 Main St, Reno' } as places.AddressSuggestion]);
  renderIn(createTestApp(), <CreateNewOrderScreen />);
  const listAfter = async (...names: string[]) => {
    fireEvent.changeText(screen.getByLabelText('Address'), '1 Main St');
    for (const name of names) fireEvent(screen.getByLabelText(name), 'focus');
    await act(() => jest.advanceTimersByTimeAsync(1500));
    return screen.queryAllByText('1 Main St, Reno').length;
  };
  expect([await listAfter('City'), await listAfter()]).toEqual([0, 1]);
  jest.useRealTimers();
});

test('without an insurance card the patient is led back once the back end has said so', async () => {
  const { app } = onlineApp(false, 'maria');
  await app.store.dispatch(insuranceCardList());
  const navigation = { isFocused: () => true, goBack: jest.fn() };
  renderIn(app, <InsuranceCardListScreen {...({ navigation } as object as ScreenProps<'InsuranceCardList'>)} />);
  expect(navigation.goBack).not.toHaveBeenCalled();
  await act(settled);
  expect(navigation.goBack).toHaveBeenCalledTimes(1);
});

test('where the programme names no care team, those show whom the patient’s record names', () => {
  const nobody = { id: '', avatar: '', firstName: '', lastName: '' };
  const app = createTestApp({
    carePlan: { programs: [{ id: 'p', team: [] }] },
    userProfile: {
      userAssignees: [
        { ...nobody, role: 'Provider', firstName: 'Helen', lastName: 'Park' },
        { ...nobody, role: 'CA' },
      ],
    },
  });
  const page = { navigation: {}, route: { params: { title: 'Care Team' } } } as ScreenProps<'CareTeam'>;
  renderIn(app, <CareTeamScreen {...page} />);
  expect(screen.getAllByText(/\w/).map(({ props }) => props.children)).toEqual(['Helen Park']);
});

test('support can be called where nobody is listed', () => {
  const team = [{ name: 'Care Team', phone: { number: '6505551234', type: 'MOBILE' }, members: [] }];
  const page = { navigation: {}, route: { params: { title: 'Care Team' } } } as ScreenProps<'CareTeam'>;
  renderIn(createTestApp({ carePlan: { programs: [{ id: 'p', team }] } }), <CareTeamScreen {...page} />);
  fireEvent.press(screen.getByText('Support'));
  screen.getByText('Yes');
});
