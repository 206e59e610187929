import * as v from "valibot";
import { isPositiveInteger } from "@/core/records/parseId";

const slugPattern = /^[\p{L}\p{N}]+(?:-[\p{L}\p{N}]+)*$/u;

/** The public path of a job offer. */
export const rhOfferCanonicalPath = ({ id, slug }: { id: number; slug: string }) => {
  if (!isPositiveInteger(id) || !slugPattern.test(slug)) throw new Error("rhOfferCanonicalIdentityInvalid");
  return `/emplois/${encodeURIComponent(slug)}-${id}`;
};

/** A company and one of its published offers. */
export const recruitingCompany = v.object({
  offerId: v.pipe(v.number(), v.safeInteger(), v.minValue(1)),
  offerSlug: v.pipe(v.string(), v.regex(slugPattern)),
  companyName: v.string(),
  companyLogoUrl: v.nullable(v.pipe(v.string(), v.nonEmpty())),
});

export type RecruitingCompany = v.InferOutput<typeof recruitingCompany>;
