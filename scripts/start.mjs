import { ensureChromium } from "./ensureChromium.mjs";
import { ensureInstalled, run } from "./ensureInstalled.mjs";

ensureInstalled();
if (!ensureChromium()) {
  console.warn("Sans Chromium, aucun PDF ne peut être créé : installez-le, ou donnez son chemin dans CHROMIUM_PATH.");
}
const isDevelopment = process.argv.includes("--dev");
run("npx", [
  "tsx",
  ...(isDevelopment ? ["watch", "--clear-screen=false"] : []),
  "scripts/serve.ts",
  ...process.argv.slice(2),
]);
