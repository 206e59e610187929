import { buildSettings } from "./buildSettings.mjs";
import { ensureChromium } from "./ensureChromium.mjs";
import { ensureInstalled, run } from "./ensureInstalled.mjs";

ensureInstalled();
if (!ensureChromium()) {
  console.error("Les tests ouvrent un vrai navigateur : installez Chromium, ou donnez son chemin dans CHROMIUM_PATH.");
  process.exit(1);
}
run("npx", ["tsc", "--noEmit"]);
run("npx", ["biome", "ci"]);
run("npm", ["run", "unused"]);
run("npm", ["run", "build"], buildSettings);
run("npx", ["vitest", "run"]);
