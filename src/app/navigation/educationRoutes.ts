import * as areas from './areas';
import { plain, titledByScreen, withArrow } from './headers';
import type { RouteTable } from './patientRoute';

/** What leads out of the education tab. */
export const educationRoutes: RouteTable = {
  SavedArticles: {
    screen: areas.education.screen((pages) => pages.SavedArticlesPage),
    header: plain('Saved Articles'),
  },
  MoreArticles: {
    screen: areas.education.screen((pages) => pages.MoreArticlesPage),
    header: titledByScreen('Education'),
  },
  EducationDetail: {
    screen: areas.education.screen((pages) => pages.EducationDetailPage),
  },
  EducationTips: {
    screen: areas.education.screen((pages) => pages.EducationTipsPage),
    header: plain('Education Tips'),
  },
  OnlineClass: { screen: areas.chat.screen((pages) => pages.OnlineClassPage), header: withArrow('Virtual Class') },
};
