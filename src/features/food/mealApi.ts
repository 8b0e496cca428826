import type { AppServices } from '#/store/services';

let app: AppServices;

export function keepApp(services: AppServices) {
  app = services;
}

export function mealApi() {
  if (!app.api) throw new Error('No back end yet');
  return app.api.foodDiary;
}
