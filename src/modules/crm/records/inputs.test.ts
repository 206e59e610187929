import * as v from "valibot";
import { expect, test } from "vitest";
import { crmPublicSubmissionSchema } from "./capture";
import { crmQualificationInputSchema } from "./contact";
import { crmCustomFieldValuesSchema } from "./customField";
import { amount } from "./fields";
import { goalPeriod } from "./goal";
import { crmOpportunityStages } from "./opportunity";
import { crmPipelineStagesInputSchema } from "./pipeline";

const names = (count: number) => Array.from({ length: count }, (_, index) => `k${index}`);
const valuesOf = (count: number) => Object.fromEntries(names(count).map((key) => [key, true]));
const stages = crmOpportunityStages.map((stage, index) => ({ id: index + 1, stage, label: stage, position: 1 }));
const [firstStage, ...laterStages] = stages;
const request = { name: "Vola", email: "vola@example.mg", telephone: null, consent: true };

test.each<[string, v.GenericSchema, accepted: unknown[], refused: unknown[]]>([
  ["an amount", amount, [0, 4.35, 1.1, 0.07, 999_999_999_999.99], [1.005, 0.005, -1, 1e12, Number.NaN]],
  ["a goal’s period", goalPeriod, ["2000-01", "9998-12"], ["1999-12", "9999-01", "2024-13"]],
  [
    "custom values",
    crmCustomFieldValuesSchema,
    [valuesOf(50)],
    [valuesOf(51), { Clef: 1 }, { "1a": 1 }, { note: "x".repeat(2001) }],
  ],
  [
    "a qualification",
    crmQualificationInputSchema,
    [{ tags: names(20) }],
    [{ tags: names(21) }, { tags: ["x".repeat(41)] }],
  ],
  [
    "a pipeline’s stages",
    crmPipelineStagesInputSchema.entries.stages,
    [stages],
    [laterStages, [{ ...firstStage, id: 2 }, ...laterStages], [{ ...firstStage, stage: "won" }, ...laterStages]],
  ],
  [
    "a public request",
    crmPublicSubmissionSchema,
    [request, { ...request, email: "", telephone: "034", website: "" }],
    [
      { ...request, email: null },
      { ...request, website: "x" },
      { ...request, consent: false },
    ],
  ],
])("the bounds of %s", (_, schema, accepted, refused) => {
  expect([...accepted, ...refused].filter((input) => v.is(schema, input))).toEqual(accepted);
});
