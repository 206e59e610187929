import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import Big from "big.js";
import { groupBy } from "@/core/values/groupBy";
import type {
  RhPayroll,
  RhPayrollInput,
  RhPayrollLine,
  RhPayrollLineInput,
  RhPayrollLineKind,
} from "@/modules/rh/records/payroll";
import { checkEmployee, nameOf } from "../employes/employees";

export type StoredPayroll = Omit<RhPayrollInput, "lines"> & {
  id: number;
  espaceId: number;
  status: RhPayroll["status"];
  /** With their employees’ names once the payroll is closed, since nothing of it changes any more. */
  lines: (RhPayrollLineInput & Partial<RhPayrollLine>)[];
};
export const payrolls = collection<StoredPayroll>()("rhPayrolls", "id");

export const addPayroll = (own: Own, input: RhPayrollInput) => {
  checkEmployees(own, input);
  return own(payrolls).add({ ...input, status: "draft" });
};

export const updatePayroll = (own: Own, { id }: StoredPayroll, input: RhPayrollInput) => {
  checkEmployees(own, input);
  return own(payrolls).change(id, input);
};

export const closePayroll = (own: Own, payroll: StoredPayroll) => {
  const lines = linesOf(own, payroll);
  refuseRepeats(own, payroll, lines);
  for (const { employeeName, netAmount } of netsOf(lines)) {
    if (!netAmount.startsWith("-")) continue;
    const excess = `Les retenues de ${employeeName} dépassent sa rémunération`;
    throw new Refusal(409, "invalidState", `${excess} : corrigez-les avant de clôturer.`);
  }
  return own(payrolls).change(payroll.id, { status: "closed", lines });
};

/** Under the same name, or a salary as high under another one: "Salaire de base" and "Salaire décembre". */
const isSameEarning = (one: RhPayrollLineInput, other: RhPayrollLineInput) => {
  if (one.kind !== "earning" || other.kind !== "earning" || one.employeeId !== other.employeeId) return false;
  const [name, otherName] = [one, other].map(({ label }) => label.trim().toLowerCase());
  const areSalaries = name?.startsWith("salaire") && otherName?.startsWith("salaire");
  return name === otherName || (areSalaries && one.amount === other.amount);
};

/** A closed payroll can't be taken back, so nobody may be paid the same element twice for a day. */
const refuseRepeats = (own: Own, { startsOn, endsOn }: StoredPayroll, lines: RhPayrollLine[]) => {
  const closed = own(payrolls)
    .where({ status: "closed" })
    .filter((payroll) => payroll.startsOn <= endsOn && startsOn <= payroll.endsOn)
    .flatMap((payroll) => payroll.lines);
  const repeated = lines.find((line) => closed.some((paid) => isSameEarning(paid, line)));
  if (!repeated) return;
  const { label, employeeName } = repeated;
  const repeat = `« ${label} » de ${employeeName} est déjà dans une paie clôturée pour ces dates`;
  throw new Refusal(409, "conflict", `${repeat} : retirez cet élément avant de clôturer.`);
};

const checkEmployees = (own: Own, { lines }: RhPayrollInput) => {
  for (const { employeeId } of lines) checkEmployee(own, employeeId, "lines");
};

export const linesOf = (own: Own, { lines }: StoredPayroll) =>
  lines.map((line): RhPayrollLine => ({ employeeName: nameOf(own, line), ...line }));

/** What each person is paid. */
export const netsOf = (lines: RhPayrollLine[]) =>
  [...groupBy(lines, ({ employeeId }) => employeeId)].map(([employeeId, own]) => ({
    employeeId,
    employeeName: own[0]?.employeeName ?? "",
    netAmount: totalsOf({ lines: own }).net.toFixed(),
  }));

/** Exact to the last cent: the amounts are decimal texts, which are never added as numbers. */
export const totalsOf = ({ lines }: Pick<StoredPayroll, "lines">) => {
  const total = (wanted: RhPayrollLineKind) =>
    lines.filter(({ kind }) => kind === wanted).reduce((sum, { amount }) => sum.plus(amount), new Big(0));
  const [gross, deductions] = [total("earning"), total("deduction")];
  return { gross, deductions, employerCharges: total("employerCharge"), net: gross.minus(deductions) };
};
