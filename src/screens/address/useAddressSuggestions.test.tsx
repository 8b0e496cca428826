import { act } from '@testing-library/react-native';
import * as places from '#/api/placesApi';
import { renderWithStore } from '#/testing/componentsTesting';
import { useAddressSuggestions } from './useAddressSuggestions';

let list: ReturnType<typeof useAddressSuggestions>;

function Form() {
  list = useAddressSuggestions();
  return null;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('only the answer for what is still being typed opens the list', async () => {
  const answers: Record<string, () => void> = {};
  jest.spyOn(places, 'suggestAddresses').mockImplementation(
    (street) =>
      new Promise((resolve) => {
        answers[street] = () => resolve([{ place_id: street } as places.AddressSuggestion]);
      }),
  );
  renderWithStore(<Form />);
  const type = (street: string) => {
    act(() => list.suggest(street));
    act(() => jest.advanceTimersByTime(1000));
  };
  const hear = (street: string) => act(async () => answers[street]());
  const shown = () => list.addressData.map(({ place_id }) => place_id);

  type('12 M');
  type('12 Main');
  await hear('12 Main');
  await hear('12 M');
  expect(shown()).toEqual(['12 Main']);

  type('12 Main S');
  act(() => list.close());
  await hear('12 Main S');
  expect(shown()).toEqual([]);
});
