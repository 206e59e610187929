import { test as base, expect } from "vitest";
import { type Application, startApplication } from "./application";

type JourneyFixtures = { chromium: { args: string[] }; application: Application };

/** A test with its own `application`, on fresh demo data. It fails when one of its pages throws. */
export const test = base.extend<JourneyFixtures>({
  chromium: { args: [] },
  application: async ({ chromium }, use) => {
    const application = await startApplication(chromium.args);
    await use(application);
    await application.close();
    expect(application.pageErrors).toEqual([]);
  },
});
