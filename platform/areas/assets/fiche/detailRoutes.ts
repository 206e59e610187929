import type { Area } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { parseInput } from "@/core/records/inputs";
import {
  assetUpdateSchema,
  hasLeftFleet,
  type ValueOverrideInput,
  valueOverrideSchema,
} from "@/modules/assets/records/asset";
import { type AssetEventInput, assetEventSchema, isExitEvent, statusAfterEvent } from "@/modules/assets/records/event";
import { assetEvents, assets, requireAsset, type StoredAsset } from "../collections";
import { withHistory } from "../figures/history";
import { checkDate, recordMove } from "../history/historyWrites";
import { toBundle } from "../registre/answers";
import { changeAsset } from "../registre/assetWrites";
import { mayChange } from "../scopes";

export const detailRoutes: Area = ({ patch, post }) => {
  patch("/api/assets/:uid", mayChange, (context) => {
    const { own, params, body } = context;
    const asset = requireAsset(own, params.uid);
    const changes = parseInput(assetUpdateSchema, body);
    const changed = withHistory(own, asset, "asset_update", () => changeAsset(own, asset, changes));
    if (changed.locationId !== asset.locationId || changed.ownerId !== asset.ownerId)
      recordMove(context, asset, changed, todayOf(own));
    return toBundle(context, asset.id).asset;
  });

  post("/api/assets/:uid/value-override", mayChange, (context) => {
    const { own, params, body } = context;
    const { id } = overrideValue(own, requireAsset(own, params.uid), parseInput(valueOverrideSchema, body));
    return toBundle(context, id).asset;
  });

  // The figures are computed at every reading: what a recalculation adds is their line in the two histories.
  post("/api/assets/:uid/recalculate", mayChange, (context) => {
    const asset = requireAsset(context.own, context.params.uid);
    withHistory(context.own, asset, "financial_recalculation", () => {});
    return toBundle(context, asset.id);
  });

  post("/api/assets/:uid/events", mayChange, ({ own, params, body }) =>
    addEvent(own, requireAsset(own, params.uid), parseInput(assetEventSchema, body)),
  );
};

export const overrideValue = (own: Own, asset: StoredAsset, { amount, reason }: ValueOverrideInput, day?: string) => {
  const changes = { valueOverrideAmount: amount, valueOverrideReason: reason };
  return withHistory(own, asset, "value_override", () => changeAsset(own, asset, changes, day), day);
};

/**
 * An empty date is today. A sale, a loss or a scrapping also changes the status, unless the asset stands for a stock, of
 * which one piece may go. An event that moves no figure leaves no line in the financial history.
 */
export const addEvent = (own: Own, asset: StoredAsset, input: AssetEventInput, today = todayOf(own)) => {
  const { eventType, description, cost } = input;
  const eventDate = isExitEvent(input)
    ? checkDate(asset, "eventDate", input.eventDate, today)
    : input.eventDate || today;
  const status = asset.stockTracking || hasLeftFleet(asset.status) ? undefined : statusAfterEvent.get(eventType);
  const write = () => {
    if (status) changeAsset(own, asset, { status }, today);
    return own(assetEvents).add({
      ...input,
      assetId: asset.id,
      description: description || null,
      eventDate,
      isAutomatic: false,
    });
  };
  if (!cost && !status) {
    // A sale may move the end of the depreciation.
    own(assets).change(asset.id, { depreciationBookedIn: null });
    return write();
  }
  return withHistory(own, asset, eventType === "maintenance" ? "maintenance_event" : "asset_update", write, today);
};
