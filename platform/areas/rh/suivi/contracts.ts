import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { moduleScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import { type RhContract, type RhContractInput, rhContractInput } from "@/modules/rh/records/followUp";
import { baseCurrencyOf } from "../../comptabilite/books/settings";
import { announceChange } from "../announceChange";
import { checkEmployee, nameOf } from "../employes/employees";

type StoredContract = RhContractInput & { id: number; espaceId: number };
export const contracts = collection<StoredContract>()("rhContracts", "id");

// Contracts hold pay, and so have the rights of the payroll.
const mayRead = moduleScope("rh", "rh.payroll.read");
const mayManage = moduleScope("rh", "rh.payroll.manage", "rh.employees.read");

export const contractRoutes: Area = ({ get, post }) => {
  get("/api/rh/contracts", mayRead, ({ own }) =>
    own(contracts)
      .all()
      // A corrected one is recorded after the first, and counts.
      .sort((one, other) => other.startsOn.localeCompare(one.startsOn) || other.id - one.id)
      .map((contract) => toContract(own, contract)),
  );

  post("/api/rh/contracts", mayManage, (context) => {
    addContract(context.own, parseInput(rhContractInput, context.body));
    announceChange(context);
  });
};

export const addContract = (own: Own, input: RhContractInput) => {
  checkEmployee(own, input.employeeId);
  // The form keeps its text after a save, and nobody can remove a contract.
  if (own(contracts).find(input)) throw new Refusal(409, "conflict", "Ce contrat est déjà enregistré.");
  return own(contracts).add(input);
};

const toContract = (own: Own, { espaceId, ...contract }: StoredContract): RhContract => ({
  ...contract,
  employeeName: nameOf(own, contract),
  currency: baseCurrencyOf(own),
});
