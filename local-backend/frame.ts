/** Shows the app at phone size in a wide window, and alone in a narrow one. */
export const phoneFrame = (appUrl: string) => `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>Halvora</title>
    <style>
      body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #dfe7ef; }
      iframe { width: 390px; height: 844px; border: 12px solid #1d2733; border-radius: 44px; background: white; }
    </style>
    <script>
      if (innerWidth <= 500) location.replace(${JSON.stringify(appUrl)});
    </script>
  </head>
  <body><iframe src="${appUrl}" title="Halvora" allow="camera; microphone; clipboard-write"></iframe></body>
</html>`;
