import { playwright } from "@vitest/browser-playwright";
import { defineConfig } from "vitest/config";
import { findChromium } from "./scripts/findChromium.mjs";

/** On a busy machine a real browser can miss its moment; a fault fails every time. */
const retry = process.env.CI ? 2 : 0;
const launchOptions = { executablePath: findChromium() };

export default defineConfig({
  test: {
    projects: [
      {
        extends: "./vite.config.ts",
        test: { name: "unit", environment: "node", include: ["{src,platform,scripts}/**/*.test.ts"] },
      },
      {
        extends: "./vite.config.ts",
        test: {
          name: "browser",
          retry,
          testTimeout: 30_000,
          include: ["src/**/*.test.tsx"],
          setupFiles: ["./tests/helpers/browserSetup.ts"],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions }),
            instances: [{ browser: "chromium", viewport: { width: 1280, height: 800 } }],
          },
        },
      },
      {
        extends: "./vite.config.ts",
        test: {
          name: "journeys",
          retry,
          environment: "node",
          include: ["tests/**/*.test.ts"],
          globalSetup: ["./tests/helpers/buildApplication.ts"],
          fileParallelism: false,
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
