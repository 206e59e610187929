/**
 * The addresses that the browser sees. Nothing listens on them: Chromium maps them to the free ports of each test's own
 * servers, so that one build serves all the tests that run side by side.
 */
export const applicationUrl = "http://127.0.0.1:4310";
export const apiUrl = "http://127.0.0.1:4311";

/** Where the build under test stands; another run beside it takes another BREVANTIL_PORT. */
export const buildFolder = `dist-test${process.env.BREVANTIL_PORT ?? ""}`;

export const phone = { width: 390, height: 844 };
export const desk = { width: 1280, height: 800 };
