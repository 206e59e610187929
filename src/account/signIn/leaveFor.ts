import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { untilPageIsLeft } from "@/core/navigation/leaving/leavePages";
import { forgetUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import type { Router } from "@/core/navigation/routerHooks";

/** Once somebody is signed in or registered. */
export const leaveFor = (router: Router, href: string) => {
  forgetUnsavedWork();
  replaceApplicationRoute(router, href);
  return untilPageIsLeft();
};
