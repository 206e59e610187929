import * as v from "valibot";
import { recordId, requiredText, trimmedText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";

export const rhOfferStatusLabels = {
  draft: "Brouillon",
  published: "Publiée",
  suspended: "Suspendue",
  closed: "Clôturée",
} satisfies Words;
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
} satisfies Words;
export type RhEmploymentType = keyof typeof rhEmploymentTypeLabels;

const findCountryLabel = (code: string) => new Intl.DisplayNames("fr", { type: "region", fallback: "none" }).of(code);

/** The French name of a region, from its two-letter code. */
export const rhCountryLabel = (code: string) => {
  const name = findCountryLabel(code);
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

export type RhPoster = NonNullable<RhOffer["poster"]>;

/** The moves that each status allows; a closed offer stays closed. */
export const rhOfferMoves: Record<RhOfferStatus, readonly { label: string; status: RhOfferStatus }[]> = {
  draft: [
    { label: "Publier", status: "published" },
    { label: "Clôturer", status: "closed" },
  ],
  published: [
    { label: "Suspendre", status: "suspended" },
    { label: "Clôturer", status: "closed" },
  ],
  suspended: [
    { label: "Republier", status: "published" },
    { label: "Clôturer", status: "closed" },
  ],
  closed: [],
};

/** An offer past its deadline is no longer open, whatever its status. */
export const describeRhOfferStatus = ({ status, expired }: Pick<RhOffer, "status" | "expired">) =>
  expired && status !== "closed" ? "Expirée" : rhOfferStatusLabels[status];

export const mayEditRhOffer = ({ status }: Pick<RhOffer, "status">) => status === "draft" || status === "suspended";

type Company = Pick<RhOffer, "companySource" | "companyName">;

/** The company that candidates see. A workspace's own name and logo are kept from the first publication on. */
export const rhOfferCompanyIdentity = (
  { companySource, companyName }: Company,
  espace: { nom: string; logoUrl: string | null },
  record?: Company & Pick<RhOffer, "companyLogoUrl" | "publishedAt">,
) => {
  if (companySource === "custom") return { companyName, companyLogoUrl: null };
  if (record?.companySource === "espace" && record.publishedAt)
    return { companyName: record.companyName, companyLogoUrl: record.companyLogoUrl };
  return { companyName: espace.nom, companyLogoUrl: espace.logoUrl };
};

export const rhContractTypes = [
  "CDI",
  "CDD",
  "Intérim",
  "Saisonnier",
  "Apprentissage",
  "Stage",
  "Prestation de services",
];
export const otherContractPrefix = "Autre : ";

/** A stored text outside the categories becomes the free text of "Autre". */
export const normalizeRhContractType = (text: string) => {
  if (!text || text.startsWith(otherContractPrefix) || rhContractTypes.includes(text)) return text;
  return otherContractPrefix + (text === "Autre" ? "" : text);
};

export const rhPosterTypes = ["image/jpeg", "image/png", "image/webp"];
const largestPoster = 10 * 1024 ** 2;
const mostPosterPixels = 40_000_000;

export const rhPosterRefused = "Choisissez une seule affiche JPEG, PNG ou WebP de 10 Mo maximum.";
export const rhPosterUnreadable = "L’affiche est illisible ou dépasse 40 millions de pixels.";

export const isRhPosterFile = ({ type, size }: { type: string; size: number }) =>
  rhPosterTypes.includes(type) && size > 0 && size <= largestPoster;

export const isRhPosterSize = ({ width, height }: { width: number; height: number }) =>
  width > 0 && height > 0 && width * height <= mostPosterPixels;

export const rhOfferInput = v.pipe(
  v.object({
    title: requiredText(200),
    description: requiredText(20_000),
    companySource: v.picklist(["espace", "custom"]),
    companyName: trimmedText(500),
    location: requiredText(500),
    lieuId: v.nullable(recordId()),
    city: v.nullable(trimmedText(200)),
    countryCode: v.nullable(
      v.pipe(
        v.string(),
        v.check((code) => /^[A-Z]{2}$/.test(code) && Boolean(findCountryLabel(code)), "Le pays du site est inconnu."),
      ),
    ),
    contractType: v.pipe(
      requiredText(200, "Sélectionnez un contrat."),
      v.notValue(otherContractPrefix.trim(), "Précisez le contrat."),
    ),
    employmentType: v.nullable(
      v.picklist(Object.keys(rhEmploymentTypeLabels) as RhEmploymentType[], "Choisissez un type d’emploi."),
    ),
    expiresAt: v.nullable(v.pipe(v.string(), v.isoTimestamp("Saisissez une date et une heure."))),
  }),
  v.forward(
    v.check(
      ({ companySource, companyName }) => companySource === "espace" || companyName !== "",
      "Indiquez le nom de l’entreprise.",
    ),
    ["companyName"],
  ),
  // A name that was typed before the workspace was chosen instead isn't sent.
  v.transform((offer) => (offer.companySource === "espace" ? { ...offer, companyName: "" } : offer)),
);
export type RhOfferInput = v.InferOutput<typeof rhOfferInput>;

/** Removing the poster belongs to a change, not to a creation. */
export type RhOfferPayload = RhOfferInput & { removePoster?: boolean };
