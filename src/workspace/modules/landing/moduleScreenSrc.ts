/*
 * Builds the public path of a screen's WebP picture.
 */
import type { ModuleKey } from "@/core/records/moduleKeys";

export const moduleScreenSrc = (moduleKey: ModuleKey, screenId: string) =>
  `/catalogue/modules/${moduleKey}/${screenId}.webp`;
