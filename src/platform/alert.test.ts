import { Alert } from 'react-native';
import { showAlert } from './alert';
import { changeAppState } from './doubles/foreground';

test('an iPhone’s alert that is raised behind other apps shows when the patient is back', () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation();
  changeAppState('background');
  showAlert('Session Expired');
  expect(alert).not.toHaveBeenCalled();
  changeAppState('active');
  expect(alert).toHaveBeenCalledTimes(1);
});
