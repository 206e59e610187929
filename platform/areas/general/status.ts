import type { Area } from "@platform/core/area";
import { publicScope } from "@platform/core/scopes";

/** Answers to the application's question whether the platform is there. */
export const status: Area = ({ get }) => get("/status", publicScope, () => ({ available: true }));
