import type { Area } from "../core/area";
import { publicScope } from "../core/scopes";

/** Answers to the application's question whether the platform is there. */
export const status: Area = ({ get }) => get("/status", publicScope, () => ({ available: true }));
