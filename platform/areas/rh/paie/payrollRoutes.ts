/*
 * Serves the payrolls of a workspace: the list, a single one, creation, change and closing. A
 * payroll can be changed while it is a draft; closing it also posts it to the books, and from then
 * on `requireDraft` refuses both actions. Amounts are worked out from the stored payroll on each
 * read and sent as text.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { moduleScope } from "@platform/core/scopes";
import { parseInput } from "@/core/records/inputs";
import { type RhPayroll, rhPayrollInput } from "@/modules/rh/records/payroll";
import { baseCurrencyOf } from "../../comptabilite/books/settings";
import { announceChange } from "../announceChange";
import {
  addPayroll,
  closePayroll,
  entryStatesOf,
  linesOf,
  netsOf,
  payrolls,
  type StoredPayroll,
  totalsOf,
  updatePayroll,
} from "./payrolls";
import { postPayroll } from "./postPayroll";

const mayRead = moduleScope("rh", "rh.payroll.read");
const mayManage = moduleScope("rh", "rh.payroll.manage", "rh.employees.read");

export const payrollRoutes: Area = ({ get, post }) => {
  get("/api/rh/payrolls", mayRead, ({ own }) => {
    // Read once for the whole list instead of once for each payroll.
    const entryStates = entryStatesOf(own);
    // The latest period comes first and, for the same first day, the higher id. Closed payrolls
    // are sent with their totals alone, drafts with their lines and nets as well.
    return own(payrolls)
      .all()
      .sort((one, other) => other.startsOn.localeCompare(one.startsOn) || other.id - one.id)
      .map((payroll) => (payroll.status === "closed" ? toTotals : toPayroll)(own, payroll, entryStates));
  });

  // Here a closed payroll comes with its lines too, unlike in the list.
  get("/api/rh/payrolls/:id", mayRead, ({ own, params }) => toPayroll(own, requirePayroll(own, params.id)));

  post("/api/rh/payrolls", mayManage, (context) => {
    const { id } = addPayroll(context.own, parseInput(rhPayrollInput, context.body));
    announceChange(context);
    return { id };
  });

  post("/api/rh/payrolls/:id", mayManage, (context) => {
    const { own, params, body } = context;
    updatePayroll(own, requireDraft(own, params.id), parseInput(rhPayrollInput, body));
    announceChange(context);
  });

  post("/api/rh/payrolls/:id/close", mayManage, (context) => {
    const { own, params } = context;
    // Runs from the inside out: the payroll must be a draft, is then closed, and what closing
    // returns is posted. A second request finds it closed and gets a 409, so it is not posted
    // twice.
    postPayroll(own, closePayroll(own, requireDraft(own, params.id)));
    announceChange(context);
  });
};

const requirePayroll = (own: Own, id: string | undefined) => own(payrolls).require(id, "Cette paie n’existe pas.");

/**
 * An unknown id is refused before the status is looked at, so the two cases get different answers.
 */
const requireDraft = (own: Own, id: string | undefined) => {
  const payroll = requirePayroll(own, id);
  if (payroll.status === "closed")
    throw new Refusal(409, "invalidState", "Cette paie est clôturée et ne peut plus être modifiée.");
  return payroll;
};

/**
 * The entry states can be left out for a single payroll; the list passes in those that it has
 * already read.
 */
const toPayroll = (own: Own, payroll: StoredPayroll, entryStates = entryStatesOf(own)): RhPayroll => {
  const lines = linesOf(own, payroll);
  return { ...toTotals(own, payroll, entryStates), lines, nets: netsOf(lines) };
};

/**
 * `entryState` is null when the books have no entry for this payroll, as for a draft. The currency
 * comes from the books’ settings and not from the payroll itself.
 */
const toTotals = (own: Own, payroll: StoredPayroll, entryStates: ReturnType<typeof entryStatesOf>) => {
  const { id, startsOn, endsOn, status } = payroll;
  const { gross, deductions, employerCharges, net } = totalsOf(payroll);
  return {
    id,
    startsOn,
    endsOn,
    status,
    entryState: entryStates.get(id) ?? null,
    grossAmount: gross.toFixed(),
    deductionsAmount: deductions.toFixed(),
    employerChargesAmount: employerCharges.toFixed(),
    netAmount: net.toFixed(),
    currency: baseCurrencyOf(own),
  };
};
