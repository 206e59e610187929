import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { addDays } from "../../comptabilite/books/periods";
import { assetEvents, type StoredAsset } from "../collections";
import { byAsset } from "./figures";

/** A maintenance done earlier than this isn’t the planned one. */
const mostDaysEarly = 30;

/**
 * Gives the function that names the day of an asset’s next maintenance, which may have passed, or null. That is the first
 * one planned, in its timeline or on its record, that the last one done hasn’t answered; else one interval after the last
 * one, or after the purchase.
 */
export const nextMaintenanceReader = (own: Own, today = todayOf(own)) => {
  const maintenancesOf = byAsset(own(assetEvents).where({ eventType: "maintenance" }));

  return (asset: StoredAsset) => {
    const events = maintenancesOf(asset)
      .flatMap(({ id, eventDate }) => (eventDate ? [{ id, date: eventDate }] : []))
      .sort((one, other) => one.date.localeCompare(other.date));
    const done = events.findLast(({ date }) => date <= today);
    const lastDate = done?.date ?? asset.purchaseDate;

    const interval = asset.maintenanceFrequencyDays;
    const daysEarly = interval ? Math.min(mostDaysEarly, Math.floor(interval / 2)) : mostDaysEarly;
    const [planned] = [{ id: 0, date: asset.nextMaintenanceDate ?? "" }, ...events]
      // What was recorded before the plan can’t have answered it early.
      .filter(({ id, date }) => date > (done && done.id > id ? addDays(lastDate, daysEarly) : lastDate))
      .map(({ date }) => date)
      .sort();
    return planned ?? (interval ? addDays(lastDate, interval) : null);
  };
};
