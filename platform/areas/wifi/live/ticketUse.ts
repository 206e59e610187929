/*
 * Starts tickets and works out what is left of them. Nothing is counted down in the store: the
 * remainder is computed afresh from the router’s limits and all the ticket’s sessions, so it holds
 * for whatever moment is asked.
 */
import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import { type StoredVoucher, wifiSessions, wifiVouchers } from "../collections";
import { findLimits } from "../forfaits/plans";
import { secondsAfter, secondsBetween, toSession } from "./sessions";

/** Starts a ticket’s validity, which its router’s limits give. */
export const activateVoucher = (own: Own, voucher: StoredVoucher, activatedAt = now()) => {
  // No validity, or one of zero, leaves the ticket without an expiry.
  const validity = findLimits(own, voucher)?.validitySeconds;
  const expiresAt = validity ? secondsAfter(activatedAt, validity) : null;
  return own(wifiVouchers).change(voucher.voucherId, { activatedAt, expiresAt });
};

/** What a ticket still allows at a moment: Infinity where it has no limit. */
export const allowanceOf = (own: Own, voucher: StoredVoucher, at: string) => {
  const limits = findLimits(own, voucher);
  // Validity turns negative once the expiry has passed.
  const left = {
    validitySeconds: voucher.expiresAt ? secondsBetween(at, voucher.expiresAt) : Infinity,
    usageSeconds: limits?.usageLimitSeconds ?? Infinity,
    bytes: limits?.dataLimitBytes ?? Infinity,
    uploadBps: limits?.uploadRateBps ?? Infinity,
    downloadBps: limits?.downloadRateBps ?? Infinity,
  };
  // With a limit of 600 seconds, sessions of 200 and 150 leave 250. Infinity stays Infinity, and
  // the rates aren’t used up.
  for (const session of own(wifiSessions).where({ voucherId: voucher.voucherId })) {
    const { sessionSeconds, inputBytes, outputBytes } = toSession(session, at);
    left.usageSeconds -= sessionSeconds;
    left.bytes -= inputBytes + outputBytes;
  }
  return left;
};
