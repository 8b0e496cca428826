import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import type { NavigationTarget } from '../../src/navigation/routes';
import { type Backend, expect, expectPassing, play, type Scene, untilVideoRuns } from '../support';

export const LANGUAGE = process.env.WALK_LANGUAGE ?? 'en';

export const tableOf = (language: string): Record<string, unknown> =>
  JSON.parse(readFileSync(`src/i18n/tables/${language}.json`, 'utf8'));

const [english, spoken] = [tableOf('en'), tableOf(LANGUAGE)];

/** Matches what the walk's language says for an English text. */
function said(text: string) {
  const keys = Object.keys(english).filter((key) => english[key] === text);
  const wordings = [text, ...keys.map((key) => String(spoken[key]))];
  const patterns = wordings.map((each) => each.trim().replace(/[.*+?^${}()|[\]\\/]/g, '\\$&'));
  return new RegExp(`^(${patterns.join('|')})$`);
}

type Role = Parameters<Page['getByRole']>[0];

/** A patient's hand. Texts are given in English, whatever language the app speaks. */
export class Walker {
  constructor(
    readonly page: Page,
    readonly backend: Backend,
  ) {}

  where = () => this.page.evaluate(() => halvora?.where?.() ?? []);

  reach = (route: string) => expect.poll(this.where, { intervals: [50] }).toContain(route);

  open = (target: NavigationTarget) =>
    this.page.evaluate((to) => halvora?.open?.(to as NavigationTarget), target as {});

  /** Waits until the pages that were open have closed: a page that closes late tidies up under its successor. */
  async from(tab: 'Home' | 'Health' | 'Education' | 'Settings') {
    await this.open({ routeName: 'Main', params: { screen: tab } });
    await this.reach(tab);
    await this.page.getByTestId('ID_PLUS').click({ trial: true });
  }

  play = (scene: Scene, speed = 20) => play(this.page, scene, speed);

  find = (role: Role, name?: string | RegExp) =>
    this.page.getByRole(role, { name: typeof name === 'string' ? said(name) : name });

  text = (words: string) => this.page.getByText(said(words)).filter({ visible: true });

  /** Taps buttons by their names, controls by their tags ("ID_…"), or what is given. */
  async tap(...controls: (string | Locator)[]) {
    for (const control of controls) {
      if (typeof control !== 'string') await control.last().click();
      else if (control.startsWith('ID_')) await this.page.getByTestId(control).last().click();
      else await this.find('button', control).last().click();
    }
  }

  /** Waits out a notice that leaves by itself. */
  async past(notice: string, cause: () => Promise<unknown>) {
    await expectPassing(this.page, said(notice), cause);
    await this.text(notice).waitFor({ state: 'hidden' });
  }

  async shoot() {
    await untilVideoRuns(this.page);
    await this.tap('Take a Photo');
  }
}
