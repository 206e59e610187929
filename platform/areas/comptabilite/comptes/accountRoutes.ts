import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { type AccountingAccountPayload, accountPayloadSchema } from "@/modules/comptabilite/records/account";
import { taxes } from "../../business/fiscal/taxRecords";
import { listAccounts } from "../books/accounts";
import { postedLines } from "../books/balances";
import { accountingPartners, accounts, cashRegisters, chartModels, entries, postingRules } from "../books/collections";
import { budgets } from "../pilotage/budgets";
import { mayChange, mayCreate, mayRead } from "../scopes";

const notFound = "Ce compte n’existe pas.";

export const accountRoutes: Area = ({ get, post, patch, remove }) => {
  get("/api/comptabilite/accounts/:id", mayRead, ({ own, params }) =>
    withBalance(own, own(accounts).require(params.id, notFound)),
  );

  post("/api/comptabilite/accounts", mayCreate, ({ own, body }) => {
    const input = parseInput(accountPayloadSchema, body);
    checkAccount(own, input);
    return withBalance(own, own(accounts).add(input));
  });

  patch("/api/comptabilite/accounts/:id", mayChange, ({ own, params, body }) => {
    const { accountId, code, accountNature } = own(accounts).require(params.id, notFound);
    const input = parseInput(accountPayloadSchema, body);
    checkAccount(own, input, accountId);
    // The figures of closed periods are computed from it.
    if (input.accountNature !== accountNature && postedLines(own).some((line) => line.accountId === accountId))
      throw new Refusal(
        409,
        "invalidState",
        `Le compte ${code} a des écritures comptabilisées : créez un autre compte.`,
      );
    return withBalance(own, own(accounts).change(accountId, input));
  });

  remove("/api/comptabilite/accounts/:id", mayChange, ({ own, params }) => {
    const { accountId, code } = own(accounts).require(params.id, notFound);
    const usage = usageOf(own, accountId);
    if (usage) throw new Refusal(409, "invalidState", `Le compte ${code} ne peut pas être supprimé : ${usage}.`);
    own(accounts).remove(accountId);
    return { accountId };
  });
};

const withBalance = (own: Own, { accountId }: { accountId: number }) =>
  listAccounts(own).find((account) => account.accountId === accountId);

const checkAccount = (own: Own, input: AccountingAccountPayload, accountId?: number) => {
  const { code, chartModelId, parentAccountId } = input;
  if (own(accounts).find((other) => other.code === code && other.accountId !== accountId))
    throw invalidField("code", "Un autre compte porte déjà ce code.");
  if (chartModelId !== null && !own(chartModels).get(chartModelId))
    throw invalidField("chartModelId", "Choisissez un modèle de plan de votre espace.");
  if (parentAccountId !== null && !own(accounts).get(parentAccountId))
    throw invalidField("parentAccountId", "Choisissez un compte parent de votre plan comptable.");

  for (let ancestorId = parentAccountId; ancestorId !== null; ) {
    if (ancestorId === accountId)
      throw invalidField("parentAccountId", "Un compte ne peut dépendre ni de lui-même ni de ses sous-comptes.");
    ancestorId = own(accounts).require(ancestorId).parentAccountId;
  }
};

/** What still refers to the account, as the end of a sentence. A draft counts: it could no longer be opened. */
const usageOf = (own: Own, accountId: number) => {
  const isAmong = (...ids: unknown[]) => ids.includes(accountId);
  if (own(entries).find(({ lines }) => lines.some((line) => line.accountId === accountId)))
    return "il figure dans des écritures. Désactivez-le plutôt";
  if (own(accounts).find({ parentAccountId: accountId })) return "il a des sous-comptes";
  if (own(accountingPartners).find((partner) => isAmong(partner.receivableAccountId, partner.payableAccountId)))
    return "un tiers l’utilise";
  if (own(taxes).find((tax) => isAmong(tax.collectedAccountId, tax.deductibleAccountId, tax.payableAccountId)))
    return "une taxe l’utilise";
  if (own(cashRegisters).find({ accountId })) return "une caisse l’utilise";
  if (
    own(postingRules).find(
      ({ status, lines }) => status !== "archived" && isAmong(...lines.map((line) => line.accountId)),
    )
  )
    return "une règle de comptabilisation l’utilise";
  if (own(budgets).find({ accountId })) return "un budget l’utilise";
  return null;
};
