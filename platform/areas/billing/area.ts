import type { PlatformArea } from "@platform/core/area";
import { aiWallet } from "./aiWallet";
import { billingCountry } from "./billingCountry";
import { comparison } from "./comparison";
import { checkouts } from "./payments/checkouts";
import { paymentRoutes } from "./payments/paymentRoutes";
import { promotionsDemo } from "./payments/promotions";
import { simulatedProvider } from "./payments/simulatedProvider";
import { subscriptions } from "./subscriptions";

/** Plans, credits and payments. */
export const billing: PlatformArea = {
  routes: [subscriptions, comparison, billingCountry, aiWallet, checkouts, paymentRoutes, simulatedProvider],
  demoData: [promotionsDemo],
};
