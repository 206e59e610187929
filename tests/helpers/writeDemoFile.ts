import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { addDemoData } from "@platform/core/demoData";
import { openStore } from "@platform/core/store";
import { platformAreas } from "@platform/platformAreas";
import type { TestProject } from "vitest/node";

declare module "vitest" {
  interface ProvidedContext {
    demoFile: string;
  }
}

/** Makes the demo data once for a run: each test's platform copies it, which is several times quicker. */
export default ({ provide }: TestProject) => {
  const folder = mkdtempSync(join(tmpdir(), "brevantil-"));
  const file = join(folder, "demo.sqlite");
  const store = openStore(file);
  addDemoData(
    store,
    platformAreas.flatMap(({ demoData }) => demoData),
  );
  store.close();
  provide("demoFile", file);
  return () => rmSync(folder, { recursive: true });
};
