/** The name of the machine that serves this development build. */
export const getDevelopmentMachine = () => globalThis.location?.hostname;
