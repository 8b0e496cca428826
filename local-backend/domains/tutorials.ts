import type { Domain } from '../domain.ts';

/** The file store with the audio-jack meter's tutorial. It holds one small video for each language. */
export const tutorials: Domain = {
  site(app) {
    app.get('/tutorials/:file', (context) => {
      const [, language] = /^halvora-bg-(english|spanish|mandarin|cantonese)-/.exec(context.req.param('file')) ?? [];
      return language ? context.redirect(`/pictures/meter-tutorial-${language}.mp4`) : context.notFound();
    });
  },
};
