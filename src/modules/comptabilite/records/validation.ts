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

export const rejectionReason = requiredText(500, "Indiquez le motif du rejet.");

export const approvalSchema = v.object({ message: optionalText(500) });
export const rejectionSchema = v.object({ message: rejectionReason });
