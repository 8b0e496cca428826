import type * as Catalogue from './TestIdCatalogue';

type Listed = keyof typeof Catalogue extends infer Name ? (Name extends `ID_${infer Suffix}` ? Suffix : never) : never;

/** Some controls are one of a run-time list, which the catalogue names in part. */
type Built = 'SETTINGS' | `${'HOME_START' | 'HOME_TASK' | 'PLUS' | 'POP'}_${string}`;

/**
 * What automated tests find a control by. A phone's screen reader takes it for the control's name and passes by what is
 * written there, so it is given the control's own `words` too. Buttons that have a `label` tell those themselves.
 */
export const testTag = (suffix: Listed | Built, words?: string) => ({
  accessible: true,
  testID: `ID_${suffix}`,
  accessibilityLabel: `LA_${suffix}`,
  accessibilityHint: words,
});
