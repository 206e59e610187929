import type { PageLoader } from "@/core/navigation/route";

/** The route loader of a page that is still to come; a search for this name lists what is missing. */
export const unbuilt: PageLoader = () => import("./UnbuiltPage");
