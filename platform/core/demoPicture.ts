import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Store } from "./store";

/** Stores an SVG of `platform/pictures` and returns the path to put in a record. */
export const demoPicture = (store: Store, entity: string, name: string) => {
  const path = `${entity}/${name}.svg`;
  const content = readFileSync(join(import.meta.dirname, "../pictures", `${name}.svg`));
  store.files.put(`image/${path}`, { type: "image/svg+xml", content });
  return path;
};
