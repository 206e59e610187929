import * as v from "valibot";
import { recordId, requiredText, trimmedText } from "@/core/records/inputs";

export const rhOfferStatusLabels = {
  draft: "Brouillon",
  published: "Publiée",
  suspended: "Suspendue",
  closed: "Clôturée",
} as const;
export type RhOfferStatus = keyof typeof rhOfferStatusLabels;

export const rhEmploymentTypeLabels = {
  FULL_TIME: "Temps plein",
  PART_TIME: "Temps partiel",
  CONTRACTOR: "Indépendant / prestataire",
  TEMPORARY: "Emploi temporaire",
  INTERN: "Stage",
  VOLUNTEER: "Bénévolat",
  PER_DIEM: "À la journée",
  OTHER: "Autre",
} as const;
export type RhEmploymentType = keyof typeof rhEmploymentTypeLabels;

/** The French name of a region, from its two-letter code. */
export const rhCountryLabel = (code: string) => {
  const name = new Intl.DisplayNames("fr", { type: "region", fallback: "none" }).of(code);
  if (!name) throw new Error(`rhCountryLabelMissing:${code}`);
  return name;
};

export type RhOffer = {
  id: number;
  title: string;
  description: string;
  /** The workspace recruits for itself, or for a company that was typed in. */
  companySource: "espace" | "custom";
  companyName: string;
  companyLogoUrl: string | null;
  espaceCoverUrl: string | null;
  /** On site, remote, hybrid, in the writer's words. */
  location: string;
  /** The place of the workspace where the job is, with its city and country. */
  lieuId: number | null;
  city: string | null;
  countryCode: string | null;
  /** One of the categories, or "Autre : " and free text. */
  contractType: string;
  /** Needed to publish the offer. */
  employmentType: RhEmploymentType | null;
  /** Null keeps the offer open until it is closed. */
  expiresAt: string | null;
  poster: { url: string; width: number; height: number } | null;
  status: RhOfferStatus;
  expired: boolean;
  /** The first publication. */
  publishedAt: string | null;
  slug: string | null;
};

export const otherContractPrefix = "Autre : ";

const companyInput = v.variant("companySource", [
  v.object({ companySource: v.literal("espace"), companyName: v.string() }),
  v.object({ companySource: v.literal("custom"), companyName: requiredText(500) }),
]);

export const rhOfferInput = v.intersect([
  v.object({
    title: requiredText(200),
    description: requiredText(20_000),
    location: requiredText(500),
    lieuId: v.nullable(recordId()),
    city: v.nullable(trimmedText(200)),
    countryCode: v.nullable(v.pipe(v.string(), v.regex(/^[A-Z]{2}$/))),
    contractType: v.pipe(
      requiredText(200, "Sélectionnez un contrat."),
      v.notValue(otherContractPrefix.trim(), "Précisez le contrat."),
    ),
    employmentType: v.nullable(
      v.picklist(Object.keys(rhEmploymentTypeLabels) as RhEmploymentType[], "Choisissez un type d’emploi."),
    ),
    expiresAt: v.nullable(v.pipe(v.string(), v.isoTimestamp())),
  }),
  companyInput,
]);
export type RhOfferInput = v.InferOutput<typeof rhOfferInput>;

/** Removing the poster belongs to a change, not to a creation. */
export type RhOfferPayload = RhOfferInput & { removePoster?: boolean };
