import { build } from "vite";
import { testSettings } from "./testSettings";

/** The journeys open what a person opens: the built application, made anew for each run. */
export default async () => {
  process.env.NEXT_PUBLIC_API_URL = `http://127.0.0.1:${testSettings.platformPort}`;
  // With Vitest's own "test", React would come as for development.
  const { NODE_ENV } = process.env;
  process.env.NODE_ENV = "production";
  await build({ mode: "test", logLevel: "warn", build: { outDir: testSettings.outDir, emptyOutDir: true } });
  process.env.NODE_ENV = NODE_ENV;
};
