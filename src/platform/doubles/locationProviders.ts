let available = true;

export const setLocationServices = (on: boolean) => {
  available = on;
};

export const hasLocationProvider = async () => available;
