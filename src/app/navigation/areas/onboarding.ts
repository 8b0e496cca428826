export { OnboardingTutorialsScreen } from '#/screens/onboarding/OnboardingTutorialsScreen';
export { ReviewSelfAssignmentScreen } from '#/screens/onboarding/screening/ReviewSelfAssignmentScreen';
export { SelfAssignmentExtraScreen, SelfAssignmentScreen } from '#/screens/onboarding/screening/SelfAssignmentPage';
export { ExerciseOnBoardingTutorialScreen, OnBoardingTutorialScreen } from '#/screens/onboarding/tours/Tour';
