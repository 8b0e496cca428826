/*
 * Switches the language twice in a store that persists to a fake storage, offline so that a
 * reading stays unsent. The first switch, with the storage failing, must end in one alert and no
 * restart. The second, with the storage working again, must restart once and leave both the
 * language and the reading stored.
 */
import { vault } from '#/app/vault';
import { LANGUAGE_TAG } from '#/features/settings/appLanguage';
import { shownAlerts } from '#/platform/doubles/alert';
import { failStorage, resetStorage, storage } from '#/platform/doubles/storage';
import * as phone from '#/platform/phone';
import { persistStore } from '#/store/persistence';
import { settled } from '#/testing/localBackend';
import { phone as patientsPhone, reading, take } from '#/testing/measurementsTesting';
import { switchLanguage } from './languageChoice';

test('a phone that is full keeps its language, or the restart would lose a reading that isn’t sent', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  resetStorage();
  const restart = jest.spyOn(phone, 'restartApp');
  const { app, dispatch } = patientsPhone({ online: false });
  persistStore(app.store, vault, () => {});
  await settled();

  // Set before the reading is taken, so that the reading can't reach the storage before the first
  // switch.
  failStorage(new Error('database or disk is full'));
  take(app, reading('BP', 1));
  await dispatch(switchLanguage('es'));
  await settled();
  expect(shownAlerts).toHaveLength(1);
  expect(restart).not.toHaveBeenCalled();

  failStorage(null);
  await dispatch(switchLanguage('es'));
  // The restart comes 500 ms after the language is stored, so the wait must outlast that.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect(restart).toHaveBeenCalledTimes(1);
  expect(await storage.getItem(LANGUAGE_TAG)).toBe('es');
  expect(await storage.getItem('halvora:measurements')).toContain('BP 1');
});
