import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import {
  type BusinessPartner,
  mapPartnerTexts,
  type PartnerCreatePayload,
} from "@/business/references/records/partner";

export type StoredPartner = BusinessPartner & {
  dateCreation: string;
  /** When it last stopped being active; null for one that was entered as inactive. */
  archivedAt: string | null;
};
export const partners = collection<StoredPartner>()("partners", "id");

export type PartnerDraft = Pick<PartnerCreatePayload, "name" | "type"> &
  Partial<Omit<StoredPartner, "id" | "espaceId">>;

/** An active company, unless the draft says otherwise. */
export const addPartner = (own: Own, draft: PartnerDraft) =>
  own(partners).add({
    naturePartenaire: "societe",
    actif: true,
    ...mapPartnerTexts(() => null),
    dateCreation: now(),
    archivedAt: null,
    ...draft,
  });

const compareNames = new Intl.Collator("fr").compare;
export const byName = (one: { name: string }, other: { name: string }) => compareNames(one.name, other.name);

/** Any other text than an uploaded photo’s path would be loaded as a picture by everybody who opens the partner. */
export const checkPartnerPhoto = (store: Store, photoProfil: string | null) => {
  if (photoProfil && !store.files.get(`image/${photoProfil}`))
    throw invalidField("photoProfil", "Cette photo n’a pas été envoyée. Choisissez-la de nouveau.");
};
