export { MyPointsHeader } from '#/screens/rewards/MyPointsHeader';
export { MyPointsPage } from '#/screens/rewards/MyPointsPage';
export { PointsHistoryPage } from '#/screens/rewards/PointsHistoryPage';
export { AddAddressPage } from '#/screens/rewards/store/AddAddressPage';
export { DiscountCodePage } from '#/screens/rewards/store/DiscountCodePage';
export { HealthGiftsPage } from '#/screens/rewards/store/HealthGiftsPage';
export { MicroClassPage } from '#/screens/rewards/video/MicroClassPage';
