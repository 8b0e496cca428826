import type { ComponentType } from 'react';

/** The real meeting service opens a window of its own; the simulated one needs a place above the app. */
export const MeetingWindow: ComponentType =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/MeetingWindow').MeetingWindow
    : () => null;
