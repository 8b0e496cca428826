import { start } from '#/app/entry';

const app = { name: 'Tevrin', displayName: 'Tevrin' };

start(app.name);
