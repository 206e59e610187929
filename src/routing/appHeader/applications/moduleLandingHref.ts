import type { ModuleKey } from "@/core/records/moduleKeys";

/** The page on which a module presents itself to everybody. */
export const moduleLandingHref = (codeModule: ModuleKey) => `/modules/${codeModule}/details`;
