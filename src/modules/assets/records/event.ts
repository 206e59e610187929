import * as v from "valibot";
import { optionField, requiredText } from "@/core/records/inputs";
import { optionalAmountField, optionalDateField, textField } from "./fields";
import { type AssetEventType, assetEventTypeWords } from "./words";

export type AssetEvent = {
  id: number;
  /** As a rule an `AssetEventType`. */
  eventType: string;
  title: string;
  description: string | null;
  cost: number | null;
  eventDate: string | null;
};

const exitEvents: readonly string[] = ["vente", "perte", "mise_au_rebut"] satisfies AssetEventType[];

/** Its date ends the depreciation, once the asset’s status says that it has left. */
export const isExitEvent = ({ eventType }: Pick<AssetEvent, "eventType">) => exitEvents.includes(eventType);

export const assetEventSchema = v.object({
  eventType: optionField(assetEventTypeWords),
  title: requiredText(180),
  description: textField(4000),
  cost: optionalAmountField,
  eventDate: optionalDateField,
});
export type AssetEventForm = v.InferInput<typeof assetEventSchema>;
export type AssetEventInput = v.InferOutput<typeof assetEventSchema>;
