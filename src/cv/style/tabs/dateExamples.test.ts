import { expect, test } from "vitest";
import { defaultCvRender } from "@/documents/records/cvRender";
import { buildDateFormatExamples, usesDateFormat } from "./dateExamples";

test("each example shows its format, and is the only active one once chosen", () => {
  const examples = buildDateFormatExamples("short", new Date(2027, 1, 5));
  expect(examples.map(({ label }) => label).join(", ")).toBe(
    "05 févr. 2027, 05/02/27, 05/02/2027, 05-02-27, 05-02-2027, 05.02.27, 05.02.2027",
  );
  for (const chosen of examples) {
    const dates = { ...defaultCvRender.dates, ...chosen.format };
    expect(examples.filter(({ format }) => usesDateFormat(dates, format))).toEqual([chosen]);
  }
});
