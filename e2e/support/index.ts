export { expect } from '@playwright/test';
export { letPass } from './calendar';
export { type Backend, test } from './rig';
export * from './steps';
export * from './waits';
