/** A sign-in leads to the product back end, unless the console of a development build has chosen the older one. */
export const isOlderBackEndChosen: () => Promise<boolean> =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/olderBackEnd').isOlderBackEndChosen
    : async () => false;
