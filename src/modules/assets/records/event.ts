import * as v from "valibot";
import { optionField, requiredText } from "@/core/records/inputs";
import { optionalAmountField, optionalDateField, textField } from "./fields";
import { assetEventTypeWords } from "./words";

export type AssetEvent = {
  id: number;
  /** As a rule an `AssetEventType`. */
  eventType: string;
  title: string;
  description: string | null;
  cost: number | null;
  eventDate: string | null;
};

export const assetEventSchema = v.object({
  eventType: optionField(assetEventTypeWords),
  title: requiredText(180),
  description: textField(4000),
  cost: optionalAmountField,
  eventDate: optionalDateField,
});
export type AssetEventForm = v.InferInput<typeof assetEventSchema>;
export type AssetEventInput = v.InferOutput<typeof assetEventSchema>;
