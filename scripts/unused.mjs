/*
 * Runs Knip, which looks for unused files, exports and dependencies, with the build's settings.
 */
import { buildSettings } from "./buildSettings.mjs";
import { run } from "./ensureInstalled.mjs";

run("npx", ["knip", "--no-progress"], buildSettings);
