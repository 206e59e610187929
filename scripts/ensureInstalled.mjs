import { spawnSync } from "node:child_process";
import { copyFileSync, existsSync, readFileSync } from "node:fs";

const wanted = "package-lock.json";
/** The lock file that the packages were last installed from. */
const installed = "node_modules/.installed-lock.json";

/** Installs the packages when they are missing or others are wanted. */
export const ensureInstalled = () => {
  if (existsSync(installed) && readFileSync(installed).equals(readFileSync(wanted))) return;
  run("npm", ["ci"]);
  copyFileSync(wanted, installed);
};

export const run = (command, args, environment = {}) => {
  const { status } = spawnSync(command, args, { stdio: "inherit", env: { ...process.env, ...environment } });
  if (status !== 0) process.exit(status ?? 1);
};
