import type { PlatformArea } from "@platform/core/area";
import { publicOffers } from "./offers";
import { offersDemo } from "./offers.demo";

export const rh: PlatformArea = { routes: [publicOffers], demoData: [offersDemo] };
