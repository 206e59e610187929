import * as v from "valibot";
import { recordId, requiredText } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";

export const partnerTypeSchema = v.picklist(["client", "prospect", "fournisseur", "partenaire"]);
export type PartnerType = v.InferOutput<typeof partnerTypeSchema>;

export const partnerNatureSchema = v.picklist(["societe", "particulier"]);
export type PartnerNature = v.InferOutput<typeof partnerNatureSchema>;

const longestTexts = {
  societe: 180,
  email: 180,
  telephone: 64,
  reference: 64,
  fonction: 120,
  siteWeb: 180,
  photoProfil: 2048,
  emailFacturation: 180,
  adresseLivraison: 4000,
  adresseFacturation: 4000,
  positionFiscale: 80,
  address: 4000,
  ville: 120,
  pays: 120,
  identifiantFiscal: 80,
  conditionsPaiement: 80,
};
type PartnerText = keyof typeof longestTexts;

/** An object with one value for each of the partner's optional texts. */
export const mapPartnerTexts = <Value>(toValue: (key: PartnerText, longest: number) => Value) => {
  const keys = Object.keys(longestTexts) as PartnerText[];
  return Object.fromEntries(keys.map((key) => [key, toValue(key, longestTexts[key])])) as Record<PartnerText, Value>;
};

/** The body that creates a partner. An empty value travels as null, never as an empty text. */
export const partnerCreateSchema = v.strictObject({
  type: partnerTypeSchema,
  naturePartenaire: partnerNatureSchema,
  name: requiredText(180),
  ...mapPartnerTexts((_, longest) => v.nullable(requiredText(longest))),
  actif: v.boolean(),
});
export type PartnerCreatePayload = v.InferOutput<typeof partnerCreateSchema>;

export const partnerSchema = v.object({
  id: recordId(),
  espaceId: recordId(),
  type: partnerTypeSchema,
  naturePartenaire: partnerNatureSchema,
  name: v.string(),
  ...mapPartnerTexts(() => v.nullable(v.string())),
  actif: v.boolean(),
});
export type BusinessPartner = v.InferOutput<typeof partnerSchema>;

const telephoneLike = /^[\d\s+().-]+$/;

const digitsOf = (text: string) => text.replace(/\D/g, "");

/** The figures of a number without its country code: "+261 33 27 356 24" and "033 27 356 24" are the same telephone. */
export const nationalDigits = (text: string) => digitsOf(text).replace(/^0+/, "").slice(-9);

/** The search of the pickers and of the platform: by name, company, e-mail, type or telephone, however that is written. */
export const searchPartners = <Row extends BusinessPartner>(partners: readonly Row[], search = "") => {
  const found = searchRows(partners, search, ({ name, societe, email, telephone, type }) => [
    name,
    societe,
    email,
    telephone,
    type,
  ]);
  const digits = telephoneLike.test(search) ? nationalDigits(search) : "";
  if (digits.length < 4) return found;
  const matches = new Set(found);
  return partners.filter((partner) => {
    const telephone = partner.telephone ?? "";
    return (
      matches.has(partner) ||
      nationalDigits(telephone).includes(digits) ||
      // A number that is being typed has its country code before its last figures.
      digitsOf(telephone).includes(digitsOf(search))
    );
  });
};
