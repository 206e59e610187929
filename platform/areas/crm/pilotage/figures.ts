import { sumOf } from "@/business/commercial/dashboard/groupByMonth";
import { roundMoney } from "@/business/commercial/records/totals";
import { isClosedStage } from "@/modules/crm/records/opportunity";
import type { StoredOpportunity } from "../suivi/suiviRecords";

// What the dashboard, the goals and the reports share, so that their figures agree.

export const isOpen = ({ stage }: StoredOpportunity) => !isClosedStage(stage);
export const isWon = ({ stage }: StoredOpportunity) => stage === "won";

export const amountOf = (deals: StoredOpportunity[]) =>
  roundMoney(sumOf(deals, ({ expectedAmount }) => expectedAmount));

/** Each key with its rows, in the order in which the keys first appear. */
export const groupBy = <Row, Key>(rows: Row[], keyOf: (row: Row) => Key) => {
  const groups = new Map<Key, Row[]>();
  for (const row of rows) {
    const key = keyOf(row);
    const group = groups.get(key) ?? [];
    group.push(row);
    groups.set(key, group);
  }
  return groups;
};
