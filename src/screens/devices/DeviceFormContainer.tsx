import { useAppState } from '#/store/useStore';
import { NewDevicePage } from './NewDevicePage';
import { ViewDevicePage } from './ViewDevicePage';

/** The device on the form: one of the patient's own, or a model on its way to them. */
export const DeviceFormContainer = () =>
  useAppState((state) => state.deviceForm.formMode) === 'new' ? <NewDevicePage /> : <ViewDevicePage />;
