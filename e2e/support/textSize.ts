import type { Page } from '@playwright/test';
import { FONT_STYLES, type FontSize } from '../../src/components/theme/fontStyles';

/** Before the app opens: this size was chosen on the phone. */
export const withTextSize = (page: Page, fontSize: FontSize) =>
  page.addInitScript(
    (chosen) => {
      if (origin !== 'null') localStorage['halvora:functionality'] ??= JSON.stringify(chosen);
    },
    { fontSize, fontStyle: FONT_STYLES[fontSize] },
  );
