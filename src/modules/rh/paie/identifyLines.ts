import type { InferInput } from "valibot";
import type { rhPayrollLineInput } from "../records/payroll";

/**
 * Payroll lines have no id, and are added or removed but never changed: what they say names them, so that the lines of
 * two people who work on one draft can be told apart. A repeated line counts as another one.
 */
export const identifyLines = (lines: readonly InferInput<typeof rhPayrollLineInput>[]) => {
  const counts = new Map<string, number>();
  return lines.map(({ employeeId, label, kind, amount }) => {
    const line = { employeeId, label, kind, amount };
    const text = JSON.stringify(line);
    const count = (counts.get(text) ?? 0) + 1;
    counts.set(text, count);
    return { ...line, id: `${text} ${count}` };
  });
};
