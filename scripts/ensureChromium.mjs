import { spawnSync } from "node:child_process";
import { findChromium } from "./findChromium.mjs";

/** Installs Chromium where it is missing and this user may do so. Returns whether the machine has one. */
export const ensureChromium = () => {
  if (!findChromium() && process.getuid?.() === 0) {
    const options = { stdio: "inherit", env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } };
    spawnSync("apt-get", ["update"], options);
    spawnSync("apt-get", ["install", "--yes", "--no-install-recommends", "chromium-headless-shell"], options);
  }
  return Boolean(findChromium());
};
