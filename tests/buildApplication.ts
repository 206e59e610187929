import { build } from "vite";

/** The journeys open what a person opens: the built application, made anew for each run. */
export default async () => {
  await build({ mode: "test", logLevel: "warn", build: { outDir: "dist-test", emptyOutDir: true } });
};
