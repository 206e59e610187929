import { sumAmounts } from "@/core/values/amounts";
import { isClosedStage } from "@/modules/crm/records/opportunity";
import type { StoredOpportunity } from "../suivi/suiviRecords";

// What the dashboard, the goals and the reports share, so that their figures agree.

export const isOpen = ({ stage }: StoredOpportunity) => !isClosedStage(stage);
export const isWon = ({ stage }: StoredOpportunity) => stage === "won";

export const amountOf = (deals: StoredOpportunity[]) => sumAmounts(deals.map(({ expectedAmount }) => expectedAmount));
