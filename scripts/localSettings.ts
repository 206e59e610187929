const pagePort = Number(process.env.BREVANTIL_PORT ?? 4300);

/** The addresses of an application that runs on this machine; a second one beside it takes another BREVANTIL_PORT. */
export const localSettings = {
  pagePort,
  apiPort: pagePort + 1,
  dataFile: process.env.BREVANTIL_DATA ?? `.data/platform-${pagePort}.sqlite`,
};

/** What the build of the application reads; its https domain is virtual and never asked. */
export const localBuildSettings = {
  NEXT_PUBLIC_API_URL: `http://127.0.0.1:${localSettings.apiPort}`,
  NEXT_PUBLIC_PAPI_FORM_ORIGIN: `http://127.0.0.1:${localSettings.apiPort}`,
  NEXT_PUBLIC_DOMAIN: "https://brevantil.test",
};
