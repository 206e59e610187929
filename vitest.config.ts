import { playwright } from "@vitest/browser-playwright";
import { defineConfig } from "vitest/config";
import { BaseSequencer, type TestSpecification } from "vitest/node";
import { findChromium } from "./scripts/findChromium.mjs";
import { leanChromium } from "./tests/helpers/leanChromium.ts";

/** Long enough for a busy machine; a poll that succeeds doesn't wait. */
const expect = { poll: { timeout: 15_000 } };
const launchOptions = { executablePath: findChromium(), args: leanChromium };

/** The platform's code is slow to load, so a worker loads it once for all its files. Use `vi.spyOn` there, not `vi.mock`. */
const sharedModules = { isolate: false, setupFiles: ["./tests/helpers/restoreAfterEach.ts"] };

/** Without the times of an earlier run, Vitest starts the largest files first. The longest journey is a short file. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const isLongest = ({ moduleId }: TestSpecification) => Number(moduleId.endsWith("tests/documents.test.ts"));
    return (await super.sort(files)).sort((one, other) => isLongest(other) - isLongest(one));
  }
}

export default defineConfig({
  test: {
    sequence: { sequencer: LongestFirst },
    projects: [
      {
        extends: "./vite.config.ts",
        test: {
          name: "unit",
          environment: "node",
          include: ["{src,scripts}/**/*.test.ts"],
          testTimeout: 30_000,
        },
      },
      {
        extends: "./vite.config.ts",
        test: {
          name: "platform",
          environment: "node",
          include: ["platform/**/*.test.ts"],
          globalSetup: ["./tests/helpers/writeDemoFile.ts"],
          testTimeout: 30_000,
          ...sharedModules,
        },
      },
      {
        extends: "./vite.config.ts",
        // Vite's scan misses it, and finding it later would reload the page under the running tests.
        optimizeDeps: { include: ["@capacitor/app"] },
        test: {
          name: "browser",
          expect,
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
          expect,
          environment: "node",
          include: ["tests/**/*.test.ts"],
          globalSetup: ["./tests/helpers/buildApplication.ts", "./tests/helpers/writeDemoFile.ts"],
          // Each file runs a browser and a platform of its own. They start once the quick tests have left the machine.
          maxWorkers: 5,
          maxConcurrency: 3,
          sequence: { groupOrder: 1 },
          testTimeout: 90_000,
          hookTimeout: 60_000,
          ...sharedModules,
        },
      },
    ],
  },
});
