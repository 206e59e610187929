import * as v from "valibot";
import { recordId, requiredText } from "@/core/records/inputs";

/** An axis along which amounts are split: shops, projects… */
export type AnalyticDimension = {
  dimensionId: number;
  name: string;
  active: boolean;
  /** Several values of the axis may share a line. */
  allowMultipleValues: boolean;
  /** Every typed line of income or expense must be split on it. */
  required: boolean;
};

export type AnalyticValue = {
  analyticValueId: number;
  dimensionId: number;
  code: string;
  name: string;
  active: boolean;
};

export const analyticDimensionInputSchema = v.object({
  name: requiredText(120),
  allowMultipleValues: v.boolean(),
  required: v.boolean(),
});
export type AnalyticDimensionInput = v.InferOutput<typeof analyticDimensionInputSchema>;

export const analyticValueInputSchema = v.object({
  dimensionId: recordId(),
  code: requiredText(32),
  name: requiredText(120),
});
export type AnalyticValueInput = v.InferOutput<typeof analyticValueInputSchema>;
