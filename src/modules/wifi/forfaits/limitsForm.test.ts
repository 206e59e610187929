import * as v from "valibot";
import { expect, test } from "vitest";
import { limitsFormSchema, toLimitsForm } from "./limitsForm";

const stored = {
  planId: 1,
  validitySeconds: 100,
  usageLimitSeconds: 90,
  dataLimitBytes: 500_000,
  uploadRateBps: 1500,
  downloadRateBps: null,
  maxConcurrentSessions: 2,
};

test("limits shown as fractions are sent back as they were stored", () => {
  const form = toLimitsForm(stored);
  expect(form).toMatchObject({ usageMinutes: 1.5, dataLimitMb: 0.5, uploadRateKbps: 1.5, downloadRateKbps: null });
  expect(v.parse(limitsFormSchema, form)).toEqual(stored);
});

test.for([
  [{ validityMinutes: 0 }, "Le délai de validité doit être positif."],
  [{ usageMinutes: 0.001 }, "Cette valeur est trop petite."],
  [{ dataLimitMb: 1e12 }, "Le quota est trop élevé."],
  [{ maxConcurrentSessions: Number.NaN }, "Le nombre de sessions simultanées doit être un entier positif."],
] as const)("%o is refused", ([typed, message]) => {
  expect(() => v.parse(limitsFormSchema, { ...toLimitsForm(stored), ...typed })).toThrow(message);
});
