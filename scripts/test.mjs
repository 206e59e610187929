import { ensureInstalled, run } from "./ensureInstalled.mjs";
import { findChromium } from "./findChromium.mjs";

const ensureChromium = () => {
  if (findChromium()) return;
  if (process.getuid?.() !== 0) {
    console.error(
      "Les tests ouvrent un vrai navigateur : installez Chromium, ou donnez son chemin dans CHROMIUM_PATH.",
    );
    process.exit(1);
  }
  run("apt-get", ["update"]);
  run("apt-get", ["install", "--yes", "--no-install-recommends", "chromium"], { DEBIAN_FRONTEND: "noninteractive" });
};

ensureInstalled();
ensureChromium();
run("npx", ["tsc", "--noEmit"]);
run("npx", ["biome", "ci"]);
run("npm", ["run", "build"], {
  NEXT_PUBLIC_API_URL: "https://api.brevantil.test",
  NEXT_PUBLIC_DOMAIN: "https://brevantil.test",
});
run("npx", ["vitest", "run"]);
