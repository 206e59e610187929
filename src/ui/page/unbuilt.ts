import type { PageLoader } from "@/core/navigation/route";

/** Stands where a page is still to come; `routes.filter(({ page }) => page === unbuilt)` counts what is missing. */
export const unbuilt: PageLoader = () => import("./UnbuiltPage");
