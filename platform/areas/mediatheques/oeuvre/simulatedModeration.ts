import type { ReviewStatus } from "@/modules/mediatheques/records/workDetails";

/**
 * Simulates the outside service that reads a review before it is published: it refuses links and advertising, and
 * leaves to a person a review that says "arnaque".
 */
export const moderateReview = (body: string): ReviewStatus => {
  if (/https?:|www\.|publicité|promo/i.test(body)) return "rejected";
  return /arnaque/i.test(body) ? "pending" : "approved";
};
