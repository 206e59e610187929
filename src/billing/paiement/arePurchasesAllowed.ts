import { getNativeBridge } from "@/core/shell/nativeBridge";

/** Nothing is sold inside the Android shell. Only a local build can lift the rule: in production the test is dropped. */
export const arePurchasesAllowed = () =>
  getNativeBridge() === null ||
  (import.meta.env.MODE !== "production" && window.browserShell?.allowsPurchases === true);
