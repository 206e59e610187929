import * as v from "valibot";
import { optionalText, requiredText } from "@/core/records/inputs";
import type { AccountingEntrySummary } from "./entry";

/** One submission of an entry. An entry that is rejected and submitted again has two. */
export type ValidationRequest = {
  requestId: number;
  status: "pending" | "approved" | "rejected";
  entry: AccountingEntrySummary;
  /** Full names. */
  requestedBy: string;
  requestedAt: string;
  decidedBy: string | null;
  decidedAt: string | null;
  message: string | null;
};

type Decided = Pick<ValidationRequest, "status"> & { entry: Pick<AccountingEntrySummary, "status"> };

/** An approval holds until its entry is in the books: whoever finds a mistake before that can still reject it. */
export const canBeTakenBack = ({ status, entry }: Decided) =>
  status === "approved" && entry.status === "pending_validation";

export const rejectionReason = requiredText(500, "Indiquez le motif du rejet.");

export const approvalSchema = v.object({ message: optionalText(500) });
export const rejectionSchema = v.object({ message: rejectionReason });
