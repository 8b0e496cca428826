import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { orderRequestOf } from '#/features/settings/orderAddress';
import type { ScreenProps } from '#/navigation/screenProps';
import { openedAddresses, resetAddresses } from '#/platform/doubles/openAddress';
import { setPermission } from '#/platform/doubles/permissions';
import { renderIn } from '#/testing/AppFrame';
import { createTestApp } from '#/testing/testApp';
import { CareTeamScreen } from './CareTeamScreen';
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

test('a success that came after the form had closed does not stand in for the next order', () => {
  const app = createTestApp();
  const request = orderRequestOf(app.store.getState().orderSupplies.address, false, '');
  const newOrder = { ...request, id: '1', status: 'PROCESSING', createdAt: '2026-01-01' };
  app.store.dispatch({ type: 'ORDER_SUPPLIES::RESOLVE_SUBMIT_ORDER', newOrder });
  renderIn(app, <CreateNewOrderScreen />);
  expect(screen.getByText('Who will receive it?')).toBeTruthy();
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
