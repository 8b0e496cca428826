let tags = ['en-US'];
let zone = 'America/Los_Angeles';

export const preferredLanguages = () => tags;

export const setPreferredLanguages = (languages: string[]) => {
  tags = languages;
};

export const timeZone = () => zone;

export const setTimeZone = (name: string) => {
  zone = name;
};
