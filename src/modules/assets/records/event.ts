import * as v from "valibot";
import { optionField, requiredText } from "@/core/records/inputs";
import { optionalAmountField, optionalDateField, textField } from "./fields";
import { type AssetEventType, type AssetStatus, assetEventTypeWords } from "./words";

export type AssetEvent = {
  id: number;
  /** As a rule an `AssetEventType`. */
  eventType: string;
  title: string;
  description: string | null;
  cost: number | null;
  eventDate: string | null;
};

/** The event by which an asset leaves, and what its status then says. */
export const statusAfterEvent: ReadonlyMap<string, AssetStatus> = new Map<AssetEventType, AssetStatus>([
  ["vente", "sold"],
  ["perte", "lost"],
  ["mise_au_rebut", "disposed"],
]);

/** Its date ends the depreciation, once the asset’s status says that it has left. */
export const isExitEvent = ({ eventType }: Pick<AssetEvent, "eventType">) => statusAfterEvent.has(eventType);

export const assetEventSchema = v.object({
  eventType: optionField(assetEventTypeWords),
  title: requiredText(180),
  description: textField(4000),
  cost: optionalAmountField,
  eventDate: optionalDateField,
});
export type AssetEventForm = v.InferInput<typeof assetEventSchema>;
export type AssetEventInput = v.InferOutput<typeof assetEventSchema>;
