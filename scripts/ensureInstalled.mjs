import { spawnSync } from "node:child_process";
import { existsSync, statSync } from "node:fs";

const installedAt = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0);

/** Installs the packages when none are there or when the lock file has changed since. */
export const ensureInstalled = () => {
  if (installedAt("node_modules/.package-lock.json") >= installedAt("package-lock.json")) return;
  run("npm", ["ci"]);
};

export const run = (command, args, environment = {}) => {
  const { status } = spawnSync(command, args, { stdio: "inherit", env: { ...process.env, ...environment } });
  if (status !== 0) process.exit(status ?? 1);
};
