import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import type { Router } from "@/core/navigation/routerHooks";

/** Goes on to another page. The promise never ends, so that a form stays busy until its own page is gone. */
export const leaveFor = (router: Router, href: string) => {
  replaceApplicationRoute(router, href);
  return new Promise<never>(() => {});
};
