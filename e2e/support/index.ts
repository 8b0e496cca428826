export { expect } from '@playwright/test';
export { type Backend, test } from './rig';
export * from './steps';
export * from './waits';
