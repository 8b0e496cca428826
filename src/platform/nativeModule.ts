export { requireOptionalNativeModule } from 'expo';
