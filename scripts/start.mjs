import { ensureInstalled, run } from "./ensureInstalled.mjs";

ensureInstalled();
const isDevelopment = process.argv.includes("--dev");
run("npx", [
  "tsx",
  ...(isDevelopment ? ["watch", "--clear-screen=false"] : []),
  "scripts/serve.ts",
  ...process.argv.slice(2),
]);
