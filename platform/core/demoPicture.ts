import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Store } from "./store";

/** Puts a drawing of `platform/pictures` among the stored pictures; the result is what a record holds of it. */
export const demoPicture = (store: Store, entity: string, name: string) => {
  const path = `${entity}/${name}.svg`;
  const content = readFileSync(join(import.meta.dirname, "../pictures", `${name}.svg`));
  store.files.put(`image/${path}`, { type: "image/svg+xml", content });
  return path;
};
