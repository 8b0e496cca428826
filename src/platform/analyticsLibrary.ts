// One module, so that a browser fetches all of it late and in one file.
export { Mixpanel } from 'mixpanel-react-native';
export { MixpanelQueueManager } from 'mixpanel-react-native/javascript/mixpanel-queue';
