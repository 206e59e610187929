import { ensureChromium } from "./ensureChromium.mjs";
import { ensureInstalled, run } from "./ensureInstalled.mjs";

const buildSettings = {
  NEXT_PUBLIC_API_URL: "https://api.brevantil.test",
  NEXT_PUBLIC_DOMAIN: "https://brevantil.test",
};

ensureInstalled();
if (!ensureChromium()) {
  console.error("Les tests ouvrent un vrai navigateur : installez Chromium, ou donnez son chemin dans CHROMIUM_PATH.");
  process.exit(1);
}
run("npx", ["tsc", "--noEmit"]);
run("npx", ["biome", "ci"]);
run("npx", ["knip", "--no-progress"], buildSettings);
run("npm", ["run", "build"], buildSettings);
run("npx", ["vitest", "run"]);
