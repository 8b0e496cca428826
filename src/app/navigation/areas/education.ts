export { EducationDetailPage } from '#/screens/education/article/EducationDetailPage';
export { OnlineActivityScreen } from '#/screens/education/article/OnlineActivityScreen';
export { MoreArticlesPage, SavedArticlesPage } from '#/screens/education/articleLists';
export { EducationPage } from '#/screens/education/EducationPage';
export { EducationTipsPage } from '#/screens/education/tips/EducationTipsPage';
