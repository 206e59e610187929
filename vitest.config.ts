import { readFileSync } from "node:fs";
import { playwright } from "@vitest/browser-playwright";
import { defineConfig } from "vitest/config";
import { BaseSequencer, type TestSpecification } from "vitest/node";
import { findChromium } from "./scripts/findChromium.mjs";
import { leanChromium, noOptimizer } from "./tests/helpers/leanChromium.ts";

/** Long enough for a machine that is busy with all the others: only a test that fails waits this long. */
const patience = { testTimeout: 180_000, hookTimeout: 60_000, expect: { poll: { timeout: 30_000 } } };
const launchOptions = { executablePath: findChromium(), args: [...leanChromium, noOptimizer] };

/** The platform's code is slow to load, so a worker loads it once for all its files. Use `vi.spyOn` there, not `vi.mock`. */
const sharedModules = { isolate: false, setupFiles: ["./tests/helpers/restoreAfterEach.ts"] };

/**
 * Without the times of an earlier run, Vitest starts the largest files first. The longest journeys are short files, which
 * open every page or document model.
 */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const isLongest = ({ moduleId }: TestSpecification) =>
      Number(/testEveryPage|documentModels/.test(readFileSync(moduleId, "utf8")));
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
          ...patience,
        },
      },
      {
        extends: "./vite.config.ts",
        test: {
          name: "platform",
          environment: "node",
          include: ["platform/**/*.test.ts"],
          globalSetup: ["./tests/helpers/writeDemoFile.ts"],
          // One project after the other: all at once, their many processes cost a third more of the CPU.
          sequence: { groupOrder: 1 },
          ...patience,
          ...sharedModules,
        },
      },
      {
        extends: "./vite.config.ts",
        // Vite's scan misses it, and finding it later would reload the page under the running tests.
        optimizeDeps: { include: ["@capacitor/app"] },
        test: {
          name: "browser",
          ...patience,
          include: ["src/**/*.test.tsx"],
          sequence: { groupOrder: 2 },
          setupFiles: ["./tests/helpers/browserSetup.ts"],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions, contextOptions: { reducedMotion: "reduce" }, actionTimeout: 30_000 }),
            instances: [{ browser: "chromium", viewport: { width: 1280, height: 800 } }],
          },
        },
      },
      {
        extends: "./vite.config.ts",
        test: {
          name: "journeys",
          ...patience,
          environment: "node",
          include: ["tests/**/*.test.ts"],
          globalSetup: ["./tests/helpers/buildApplication.ts", "./tests/helpers/writeDemoFile.ts"],
          // Each file runs a browser and a platform of its own.
          maxWorkers: 5,
          maxConcurrency: 3,
          sequence: { groupOrder: 3 },
          ...sharedModules,
        },
      },
    ],
  },
});
