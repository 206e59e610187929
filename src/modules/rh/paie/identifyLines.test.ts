import { expect, test } from "vitest";
import { mergeChanges } from "@/ui/form/mergeChanges";
import { identifyLines } from "./identifyLines";

test("two people add and remove elements of one draft, of which two are alike", () => {
  const payrollOf = (...labels: string[]) => ({
    lines: identifyLines(labels.map((label) => ({ employeeId: 7, label, kind: "earning", amount: "5" }))),
  });
  const [mine, theirs] = [payrollOf("Panier", "Panier", "Prime"), payrollOf("Salaire", "Panier", "Transport")];
  const { values, conflicts } = mergeChanges(payrollOf("Salaire", "Panier", "Panier"), mine, theirs);
  expect(values.lines.map(({ label }) => label)).toEqual(["Panier", "Prime", "Transport"]);
  expect(conflicts).toEqual({});
});
