import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import type { Router } from "@/core/navigation/routerHooks";

/** Never resolves: an action that ends with it stays pending until its page is gone. */
export const untilPageIsLeft = () => new Promise<never>(() => {});

export const leaveFor = (router: Router, href: string) => {
  replaceApplicationRoute(router, href);
  return untilPageIsLeft();
};
