import { accessSync, constants } from "node:fs";
import { delimiter, join } from "node:path";

/** The headless shell first: it starts and loads pages twice as fast as the full browser. */
const names = ["chromium-headless-shell", "chromium", "chromium-browser", "google-chrome", "google-chrome-stable"];

/** The machine's own Chromium: the one that CHROMIUM_PATH names, else the first of these on the PATH; undefined without any. */
export const findChromium = () =>
  process.env.CHROMIUM_PATH ??
  names
    .flatMap((name) => (process.env.PATH ?? "").split(delimiter).map((folder) => join(folder, name)))
    .find(isExecutable);

const isExecutable = (file) => {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};
