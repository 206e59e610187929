/*
 * Checks the types, the lint, the unused code and the build side by side, and starts the browser
 * tests when the four have passed.
 */
import { spawn } from "node:child_process";
import { buildSettings } from "./buildSettings.mjs";
import { ensureChromium } from "./ensureChromium.mjs";
import { ensureInstalled, run } from "./ensureInstalled.mjs";

/**
 * Resolves to false instead of rejecting, so that the other checks still finish and print what
 * they found.
 */
const succeeds = (command, ...args) =>
  new Promise((resolve) =>
    spawn(command, args, { stdio: "inherit", env: { ...process.env, ...buildSettings } }).on("close", (status) =>
      resolve(status === 0),
    ),
  );

ensureInstalled();
if (!ensureChromium()) {
  console.error("Les tests ouvrent un vrai navigateur : installez Chromium, ou donnez son chemin dans CHROMIUM_PATH.");
  process.exit(1);
}
const areSound = await Promise.all([
  succeeds("npx", "tsc", "--noEmit"),
  succeeds("npx", "biome", "ci"),
  succeeds("npm", "run", "unused"),
  succeeds("npm", "run", "build"),
]);
if (areSound.includes(false)) process.exit(1);
run("npx", ["vitest", "run"]);
