/** However early this part of the bundle arrives, it only runs when it is asked for. */
export const pageRoot = () => require('./pageRoot') as typeof import('./pageRoot');
