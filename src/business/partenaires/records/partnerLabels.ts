import type { Words } from "@/core/values/words";
import type { PartnerNature, PartnerType } from "../../references/records/partner";
import type { CrmPartnerStatus } from "./crmPartner";

// In the order in which the selects list them.

export const partnerTypeLabels: Record<PartnerType, string> = {
  client: "Client",
  prospect: "Prospect",
  fournisseur: "Fournisseur",
  partenaire: "Partenaire",
};

export const partnerNatureLabels: Record<PartnerNature, string> = { societe: "Entreprise", particulier: "Particulier" };

export const crmPartnerStatusWords = {
  new: ["Nouveau", "info"],
  qualified: ["Qualifié", "info"],
  active: ["Actif", "good"],
  inactive: "Inactif",
  archived: "Archivé",
} satisfies Words<CrmPartnerStatus>;

export const paymentTermLabels = {
  immediate: "Paiement immédiat",
  "7_days": "7 jours",
  "15_days": "15 jours",
  "30_days": "30 jours",
};

export const fiscalPositionLabels = { standard: "Standard", exempt: "Exonéré", export: "Export" };
