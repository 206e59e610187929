import { formatDay } from "@platform/core/calendar/formatDay";
import type { Own } from "@platform/core/own";
import { groupBy } from "@/core/values/groupBy";
import { withoutAccents } from "@/core/values/withoutAccents";
import type { AccountRole } from "../../comptabilite/books/defaultChart";
import { postOperation } from "../../comptabilite/books/postOperation";
import { type StoredPayroll, totalsOf } from "./payrolls";

type Group = { account: AccountRole; label: string; words: string[] };

/** Whatever no other group names, and the insurance of a loan, which isn’t the loan. */
const otherDeductions: Group = {
  account: "suspense",
  label: "Retenues à classer",
  words: ["assurances?\\b.*\\bpret", "assurances?\\b.*\\bemprunt"],
};

/** Only its label tells where a deduction goes: to the first group of which it holds a word, written without accents. */
const deductionGroups: Group[] = [
  // Before the advances: one on a tax is owed to the State.
  { account: "withheldTax", label: "Impôts retenus", words: ["impot", "irsa", "taxe", "a la source"] },
  otherDeductions,
  {
    // What was paid before was debited to what the staff are owed, and goes back there.
    account: "wagesPayable",
    label: "Avances, acomptes et prêts",
    words: ["avance", "acompte", "pret", "emprunt", "deja verse", "deja paye"],
  },
  {
    account: "wages",
    label: "Absences",
    words: ["absence", "absent", "retard", "conge", "sans solde", "non travaille", "non paye", "mise a pied"],
  },
  {
    account: "socialSecurity",
    label: "Cotisations retenues",
    words: [
      ...["cotisation", "social", "sociaux", "cnaps", "ostie", "urssaf", "csg", "crds", "agirc", "arrco"],
      ...["retraite", "vieillesse", "prevoyance", "mutuelle", "assurance maladie", "assurance chomage"],
    ],
  },
];

const groupOf = (deduction: string) => {
  const text = withoutAccents(deduction).toLowerCase();
  const isNamed = (word: string) => new RegExp(`\\b${word}e?s?\\b`).test(text);
  return deductionGroups.find(({ words }) => words.some(isNamed)) ?? otherDeductions;
};

/** Only totals go into the books, which more people read than the payroll. */
export const postPayroll = (own: Own, payroll: StoredPayroll) => {
  const { id, startsOn, endsOn, lines } = payroll;
  const { gross, employerCharges, net } = totalsOf(payroll);
  const deductions = groupBy(
    lines.filter(({ kind }) => kind === "deduction"),
    (line) => groupOf(line.label),
  );
  postOperation(own, {
    integration: "rhToAccounting",
    source: { sourceModule: "rh", sourceEntityType: "payroll", sourceEntityId: id },
    journal: "general",
    date: endsOn,
    reference: `PAIE-${id}`,
    description: `Paie du ${formatDay(startsOn)} au ${formatDay(endsOn)}`,
    lines: [
      { account: "wages", debit: gross.toNumber(), label: "Rémunérations brutes" },
      { account: "socialCharges", debit: employerCharges.toNumber(), label: "Charges employeur" },
      { account: "wagesPayable", credit: net.toNumber(), label: "Net à payer" },
      ...[...deductions].map(([{ account, label }, deducted]) => ({
        account,
        credit: totalsOf({ lines: deducted }).deductions.toNumber(),
        label,
      })),
      { account: "socialSecurity", credit: employerCharges.toNumber(), label: "Charges employeur" },
    ],
  });
};
