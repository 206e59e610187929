import { build } from "vite";
import { testSettings } from "./testSettings";

/** The journeys open what a person opens: the built application, made anew for each run. */
export default async () => {
  process.env.NEXT_PUBLIC_API_URL = `http://127.0.0.1:${testSettings.platformPort}`;
  await build({ mode: "test", logLevel: "warn", build: { outDir: testSettings.outDir, emptyOutDir: true } });
};
