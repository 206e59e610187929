import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import type { PostingCondition, PostingEvent } from "@/modules/comptabilite/records/postingRule";
import { accounts, postingRules, type StoredPostingRule } from "../books/collections";

/**
 * The rule for an event and the lines that it gives; null when no rule matches. Real operations and simulations both
 * come through here. The highest priority wins, then the latest rule.
 */
export const applyPostingRules = (own: Own, { eventCode, values }: PostingEvent, date: string) => {
  const [rule] = own(postingRules)
    .where({ eventCode, status: "active" })
    .filter(({ effectiveFrom, effectiveTo }) => effectiveFrom <= date && date <= (effectiveTo ?? date))
    .filter(({ conditions }) => conditions.every((condition) => holds(condition, values[condition.field])))
    .sort((one, other) => other.priority - one.priority || other.postingRuleId - one.postingRuleId);
  if (!rule) return null;

  const lines = rule.lines
    .filter(({ amount }) => values[amount] !== 0)
    .map(({ accountId, side, amount, label }) => ({
      account: usableAccount(own, rule, accountId),
      label,
      debit: side === "debit" ? Number(values[amount]) : 0,
      credit: side === "credit" ? Number(values[amount]) : 0,
    }));
  return { rule, lines };
};

const holds = ({ operator, value }: PostingCondition, actual: string | number | undefined) => {
  if (operator === "=") return actual === value;
  if (operator === "!=") return actual !== value;
  if (typeof actual !== "number" || typeof value !== "number") return false;
  return { "<": actual < value, "<=": actual <= value, ">": actual > value, ">=": actual >= value }[operator];
};

/** The refusal names the rule: whoever issues an invoice doesn’t know that there is one. */
const usableAccount = (own: Own, rule: StoredPostingRule, accountId: number) => {
  const account = own(accounts).get(accountId);
  if (account?.active && !account.locked) return account;
  const fault = account ? `le compte ${account.code}, désactivé ou verrouillé` : "un compte supprimé";
  throw new Refusal(409, "invalidState", `La règle de comptabilisation ${rule.code} utilise ${fault}.`);
};
