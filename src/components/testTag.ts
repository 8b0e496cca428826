import type * as Catalogue from './TestIdCatalogue';

type Listed = keyof typeof Catalogue extends infer Name ? (Name extends `ID_${infer Suffix}` ? Suffix : never) : never;

/** Some controls are one of a run-time list, which the catalogue names in part. */
type Built = 'SETTINGS' | `${'HOME_START' | 'HOME_TASK' | 'PLUS' | 'POP'}_${string}`;

/** What automated tests find a control by. */
export const testTag = (suffix: Listed | Built) => ({
  accessible: true,
  testID: `ID_${suffix}`,
  accessibilityLabel: `LA_${suffix}`,
});
