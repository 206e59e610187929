import { build } from "vite";
import { apiUrl, buildFolder } from "./testSettings";

/** Builds the application once for a run of journeys. */
export default async () => {
  process.env.NEXT_PUBLIC_API_URL = apiUrl;
  process.env.NEXT_PUBLIC_PAPI_FORM_ORIGIN = apiUrl;
  // With Vitest's own "test", React would come as for development.
  const { NODE_ENV } = process.env;
  process.env.NODE_ENV = "production";
  await build({ mode: "test", logLevel: "warn", build: { outDir: buildFolder, emptyOutDir: true } });
  process.env.NODE_ENV = NODE_ENV;
};
