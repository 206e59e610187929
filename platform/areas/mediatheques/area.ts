import type { PlatformArea } from "@platform/core/area";

/** The shared catalogue of films and series, and the libraries that hold some of them. */
export const mediatheques: PlatformArea = { routes: [], demoData: [] };
