import { test as base, expect, inject } from "vitest";
import { type Application, startApplication } from "./application";
import { noOptimizer } from "./leanChromium";

type JourneyFixtures = { chromium: { args: string[] }; application: Application };

/** A test with its own `application`, on fresh demo data. It fails when one of its pages throws, and tells what they showed. */
export const test = base.extend<JourneyFixtures>({
  chromium: { args: [] },
  application: async ({ chromium, task }, use) => {
    const application = await startApplication({
      browserArguments: [noOptimizer, ...chromium.args],
      demoFile: inject("demoFile"),
      // Without a graphics card, drawing transitions takes a sixth of the time. A test of motion calls `emulateMedia`.
      reducedMotion: "reduce",
    });
    await use(application);
    if (task.result?.state === "fail") console.error((await application.describePages()).join("\n\n"));
    await application.close();
    expect(application.pageErrors).toEqual([]);
  },
});
