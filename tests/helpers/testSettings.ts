const pagePort = Number(process.env.BREVANTIL_PORT ?? 4310);

/** Where the application under test and its platform stand; another run beside it takes another BREVANTIL_PORT. */
export const testSettings = { pagePort, platformPort: pagePort + 1, outDir: `dist-${pagePort}` };
