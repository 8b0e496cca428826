import { plain, titledByScreen, withArrow } from './headers';
import type { RouteTable } from './patientRoute';

/** What leads out of the education tab. */
export const educationRoutes: RouteTable = {
  SavedArticles: { header: plain('Saved Articles') },
  MoreArticles: { header: titledByScreen('Education') },
  EducationDetail: {},
  EducationTips: { header: plain('Education Tips') },
  OnlineClass: {
    screen: () =>
      (require('#/screens/chat/classes/OnlineClassPage') as typeof import('#/screens/chat/classes/OnlineClassPage'))
        .OnlineClassPage,
    header: withArrow('Virtual Class'),
  },
};
