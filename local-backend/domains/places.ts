import type { Domain } from '../domain.ts';

const STREETS = ['Main Street', 'Maple Avenue', 'Market Street', 'Oak Lane', 'Park Road', 'Elm Street'];

/** What follows the street. Like the real service, this one knows a zip code for some places and a quarter for others. */
const TOWNS = [
  ['Austin', 'TX', '78701'],
  ['San Jose', 'CA'],
  ['Brooklyn', 'New York', 'NY'],
];

function predictionsFor(typed: string) {
  const [, house, beginning] = /^\s*(\d*)\s*(.*)$/.exec(typed.replace(/,usa$/, '').toLowerCase()) ?? [];
  return STREETS.filter((street) => street.toLowerCase().startsWith(beginning.trim()))
    .flatMap((street) =>
      TOWNS.map((town) => {
        const line = `${house} ${street}`.trim();
        const description = [line, ...town, 'USA'].join(', ');
        return {
          description,
          place_id: btoa(description),
          structured_formatting: { main_text: line },
          terms: [house, street, ...town, 'USA'].filter(Boolean).map((value) => ({ value })),
        };
      }),
    )
    .slice(0, 5);
}

/** The outside service that completes street addresses. */
export const places: Domain = {
  site(app) {
    app.get('/maps/api/place/autocomplete/json', (context) => {
      const { input, key } = context.req.query();
      if (!key || !input) return context.json({ status: key ? 'INVALID_REQUEST' : 'REQUEST_DENIED', predictions: [] });
      const predictions = predictionsFor(input);
      return context.json({ status: predictions.length > 0 ? 'OK' : 'ZERO_RESULTS', predictions });
    });
  },
};
