/*
 * Renders the manual pages and their list and compares the texts on the screen. Each page must
 * show exactly the keys that the English table holds for its code, in the same order, so a wrong
 * count of lines or a missing reminder fails. The list must follow the store's vital groups, also
 * when they change after it is mounted.
 */
import { screen } from '@testing-library/react-native';
import english from '#/i18n/tables/en.json';
import { renderWithStore } from '#/testing/componentsTesting';
import { VITAL_GROUP_BG, VITAL_GROUP_HS, VITAL_GROUP_PO } from '#/vitals/vitalGroups';
import { QA7ManualFormScreen, QC6ManualFormScreen, RD6ManualFormScreen, WL4ManualFormScreen } from './manualPages';
import { UserManualsScreen } from './UserManualsScreen';

test.each([
  ['QA7', QA7ManualFormScreen],
  ['RD6', RD6ManualFormScreen],
  ['WL6', WL4ManualFormScreen],
  ['QC6', QC6ManualFormScreen],
])('the manual shows every text of %s in its order, and nothing that the tables lack', (code, Manual) => {
  renderWithStore(<Manual />);
  // No table is loaded, so the page shows its keys.
  const keys = Object.keys(english).filter((key) => new RegExp(`^${code}_(step|reminder)`).test(key));
  // Only texts with a small letter count, which leaves out badges and line numbers such as '1.'.
  const shown = screen.getAllByText(/[a-z]/).map(({ props }) => props.children);
  expect(shown).toEqual(keys);
});

test('the list follows what the programme measures', () => {
  const titles = () => screen.queryAllByText(/^Orlix/).map(({ props }) => props.children);
  const { setState } = renderWithStore(<UserManualsScreen />, {
    measurements: { supportedVitalGroups: [VITAL_GROUP_HS, VITAL_GROUP_BG] },
    navService: { currentRouteName: 'UserManuals' },
  });
  expect(titles()).toEqual(['Orlix Veyra', 'Orlix Nara', 'Orlix Sucra+']);
  // None of the manuals is for this group, so the mounted list must become empty.
  setState({ measurements: { supportedVitalGroups: [VITAL_GROUP_PO] } });
  expect(titles()).toEqual([]);
});
