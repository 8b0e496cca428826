/*
 * Gathers the simulated models into one list and derives from it the union of their scene names.
 */
import type { SimulatedModel } from '../model';
import { bp7250 } from './bp7250';
import { qa7 } from './qa7';
import { qc6 } from './qc6';
import { rd6 } from './rd6';
import { wl4, wl6 } from './scales';
import { xp7 } from './xp7';
import { yt9c } from './yt9c';
import { za8 } from './za8';

const LISTED = [rd6, qc6, qa7, wl4, wl6, xp7, yt9c, za8, bp7250] as const;

export const MODELS: readonly SimulatedModel[] = LISTED;

/**
 * Works model by model over the union; a model with empty scenes adds no name.
 */
type ScenesOf<Model> = Model extends { scenes: infer Scenes } ? keyof Scenes : never;

export type ModelSceneName = ScenesOf<(typeof LISTED)[number]>;
