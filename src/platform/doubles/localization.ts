let tags = ['en-US'];

export const preferredLanguages = () => tags;

export const setPreferredLanguages = (languages: string[]) => {
  tags = languages;
};
