/*
 * Gives the demo grocery one published offer with no expiry date, so that it counts as a company
 * that recruits.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { offers } from "./offers";

export const offersDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  own(offers).add({
    title: "Responsable de rayon",
    slug: "responsable-de-rayon",
    status: "published",
    expiresAt: null,
  });
};
