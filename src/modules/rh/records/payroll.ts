import * as v from "valibot";
import { fullDate, optionField, requiredId, requiredText } from "@/core/records/inputs";
import { subtractAmounts } from "@/core/values/amounts";
import type { Words } from "@/core/values/words";
import { amountText, endBeforeStart, endsAfterStart } from "./fields";

export const rhPayrollLineKindLabels = {
  earning: "Rémunération",
  deduction: "Retenue",
  employerCharge: "Charge employeur",
} satisfies Words;
export const rhPayrollStateWords = {
  draft: "Brouillon",
  closed: ["Clôturée", "good"],
  reversed: "Contrepassée",
} satisfies Words;

export type RhPayrollLineKind = keyof typeof rhPayrollLineKindLabels;

export const rhPayrollLineInput = v.object({
  employeeId: requiredId("Choisissez un employé."),
  label: requiredText(200),
  kind: optionField(rhPayrollLineKindLabels),
  amount: amountText,
});
export type RhPayrollLineInput = v.InferOutput<typeof rhPayrollLineInput>;

export type RhPayrollLine = RhPayrollLineInput & { employeeName: string };

/** An element’s amount as people read it: what is kept back has a minus. */
export const signedPayrollAmount = ({ kind, amount }: { kind: RhPayrollLineKind; amount: number | string }) =>
  kind === "deduction" ? subtractAmounts(0, Number(amount)) : Number(amount);

/** The pay of a period. Its amounts are decimal texts, computed by the platform. */
export type RhPayroll = {
  id: number;
  startsOn: string;
  endsOn: string;
  /** A closed payroll can no longer change. */
  status: "draft" | "closed";
  /** What became of its entry in the books; null without one. A reversed payroll no longer counts. */
  entryState: "posted" | "reversed" | null;
  grossAmount: string;
  deductionsAmount: string;
  employerChargesAmount: string;
  netAmount: string;
  currency: string;
  lines: RhPayrollLine[];
  /** What each person is paid. */
  nets: { employeeId: number; employeeName: string; netAmount: string }[];
};

/** In the list, a closed payroll may have its totals alone: the elements of some years weigh megabytes. */
export type RhListedPayroll = RhPayroll | (Omit<RhPayroll, "status" | "lines" | "nets"> & { status: "closed" });

export const rhPayrollInput = v.pipe(
  v.object({
    startsOn: fullDate,
    endsOn: fullDate,
    lines: v.pipe(v.array(rhPayrollLineInput), v.minLength(1, "Ajoutez au moins un élément de paie.")),
  }),
  v.forward(
    v.check(({ startsOn, endsOn }) => endsAfterStart(startsOn, endsOn), endBeforeStart),
    ["endsOn"],
  ),
);
export type RhPayrollInput = v.InferOutput<typeof rhPayrollInput>;
