/** A browser has none. The framework would say the same, but only after running all that it draws with. */
export const requireOptionalNativeModule = () => null;
