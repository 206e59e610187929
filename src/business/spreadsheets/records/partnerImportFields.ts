import { partnerNatureLabels, partnerTypeLabels } from "../../partenaires/records/partnerLabels";
import { partnerNatureSchema, partnerTypeSchema } from "../../references/records/partner";
import type { ImportField } from "./importPreview";

export const partnerImportFields = [
  { key: "name", label: "Nom", type: "string", required: true, example: "Entreprise Exemple" },
  {
    key: "type",
    label: "Type",
    type: "string",
    required: true,
    example: "prospect",
    options: partnerTypeSchema.options,
    words: partnerTypeLabels,
  },
  {
    key: "naturePartenaire",
    label: "Nature",
    type: "string",
    required: true,
    example: "societe",
    options: partnerNatureSchema.options,
    words: partnerNatureLabels,
  },
  { key: "email", label: "Email", aliases: ["Adresse e-mail", "Courriel", "Mail"], type: "string" },
  { key: "telephone", label: "Téléphone", type: "string", isTelephone: true },
  { key: "societe", label: "Société", aliases: ["Entreprise"], type: "string" },
  { key: "reference", label: "Référence", type: "string" },
  { key: "identifiantFiscal", label: "Identifiant fiscal", type: "string" },
  { key: "address", label: "Adresse", type: "string" },
  { key: "ville", label: "Ville", type: "string" },
  { key: "pays", label: "Pays", type: "string" },
  { key: "notes", label: "Notes", type: "string" },
] as const satisfies readonly ImportField[];
