/*
 * Plays both sides of linking a Dexcom sensor: the vendor's sign-in pages and the back end's
 * callback. The login page checks the app's request and shows a form, the decision stores a
 * one-time code and sends the browser to the callback, and the callback trades the code for a
 * VALID token in customizationOf. The `state` travels through all three steps and must be the
 * patient's memberId for the last one to succeed.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { html } from 'hono/html';
import { type Domain, originOf, refusal, type Services, success } from '../domain.ts';
import { PAGE_BRIDGE } from '../pageBridge.ts';
import { page } from '../pages.ts';
import { keptFor } from '../patients.ts';
import { customizationOf } from './customization.ts';

const CALLBACK = '/partner-callback/dexcom';
const OAUTH = '/cgm-vendor/v2/oauth2';

/** The codes that the vendor has given out and nobody has used, each with the `state` of its sign-in. */
const codesOf = keptFor((_services: Services) => new Map<string, string>());

const STYLE = `<style>
  label, input, button { display: block; width: 100%; box-sizing: border-box; font: inherit; }
  input { margin: 4px 0 14px; padding: 10px; }
  button { margin-top: 10px; padding: 12px; border: 2px solid #2e7d32; border-radius: 24px; background: white; color: #2e7d32; }
  button[value=allow] { background: #2e7d32; color: white; }
</style>`;

const vendorPage = (context: Context, body: unknown, status: 200 | 400 = 200) =>
  context.html(page('Sensor account', PAGE_BRIDGE + STYLE + body), status);

/**
 * The hidden field carries `state` on to the decision, and the button pressed becomes `answer`.
 * Deny skips the form's checks, so it works with an empty account.
 */
const signInForm = (state: string) => html`
  <p>This page stands in for the sensor's vendor. Halvora asks to read your glucose values.</p>
  <form method="get" action="${OAUTH}/decision">
    <input type="hidden" name="state" value="${state}" />
    <label>Account <input name="account" value="demo" required /></label>
    <button name="answer" value="allow">Allow</button>
    <button name="answer" value="deny" formnovalidate>Deny</button>
  </form>`;

/** The sensor vendor's sign-in, and the back end's end of it. */
export const cgmVendor: Domain = {
  site(app, services) {
    // Login compares the app's redirect_uri with this and the decision sends the browser to it, so
    // the two can't drift apart.
    const callbackOf = (context: Context) => `${originOf(context)}/v1/hv${CALLBACK}`;

    app.get(`${OAUTH}/login`, (context) => {
      const { client_id, redirect_uri, response_type, state = '' } = context.req.query();
      const isKnown = client_id && response_type === 'code' && redirect_uri === callbackOf(context);
      return isKnown ? vendorPage(context, signInForm(state)) : vendorPage(context, '<p>Unknown app.</p>', 400);
    });

    app.get(`${OAUTH}/decision`, (context) => {
      const { answer, state = '' } = context.req.query();
      const code = randomUUID();
      // Only a granted request leaves a code behind; a denial goes back with an error and the
      // `state`.
      if (answer === 'allow') codesOf(services).set(code, state);
      const query = new URLSearchParams(answer === 'allow' ? { code, state } : { error: 'access_denied', state });
      const address = `${callbackOf(context)}?${query}`;
      // A browser's frame would follow a redirect without a word to the app.
      if (context.req.header('sec-fetch-dest') !== 'iframe') return context.redirect(address);
      return vendorPage(context, `<p>Returning to Halvora…</p><script>openPage(${JSON.stringify(address)})</script>`);
    });
  },

  rest(routes, services) {
    routes.get(CALLBACK, (context) => {
      const patient = services.patientOf(context);
      const code = context.req.query('code') ?? '';
      // An unknown code yields undefined, which matches no memberId. The check comes before the
      // deletion, so a code presented by another patient remains usable for its own.
      if (codesOf(services).get(code) !== patient.memberId) return refusal(context, 400, 'Unknown or used code');
      // A second call with the same code is refused from here on.
      codesOf(services).delete(code);
      customizationOf(patient).dexcomToken = { tokenStatus: 'VALID' };
      return success(context);
    });
  },
};
