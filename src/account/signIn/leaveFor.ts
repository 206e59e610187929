import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { forgetUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import type { Router } from "@/core/navigation/routerHooks";

/** Never resolves: an action that ends with it stays pending until its page is gone. */
export const untilPageIsLeft = () => new Promise<never>(() => {});

/** Once somebody is signed in or registered. */
export const leaveFor = (router: Router, href: string) => {
  forgetUnsavedWork();
  replaceApplicationRoute(router, href);
  return untilPageIsLeft();
};
