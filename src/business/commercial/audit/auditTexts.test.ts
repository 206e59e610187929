import { expect, test } from "vitest";
import { auditActionLabel, auditActionTone, formatAuditTime, summarizeAuditMetadata } from "./auditTexts";

test.each([
  ["invoice_cancelled", "Facturation", "danger"],
  [" issue ", "issue", "success"],
  ["back_to_quote", "Retour en devis", "warning"],
  [null, "Action inconnue", "neutral"],
])("the action %s", (action, label, tone) => {
  expect([auditActionLabel(action), auditActionTone(action)]).toEqual([label, tone]);
});

test("the details are the first three that say something", () => {
  const metadata = { utilisateurId: 4, total: 120, note: "", lines: [1, 2], status: "paid", ref: "A1" };
  expect(summarizeAuditMetadata(metadata)).toBe("total: 120 · lines: [1,2] · status: paid");
});

test("a time stands on the workspace’s clocks; one that is no date, as it came", () => {
  expect(formatAuditTime("2026-03-01T21:30:00.000Z", "Indian/Antananarivo")).toBe("2\u00a0mars\u00a02026, 00:30");
  expect(formatAuditTime("hier", "UTC")).toBe("hier");
});
