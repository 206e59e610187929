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

export const crmPartnerStatusLabels: Record<CrmPartnerStatus, string> = {
  new: "Nouveau",
  qualified: "Qualifié",
  active: "Actif",
  inactive: "Inactif",
  archived: "Archivé",
};

export const paymentTermLabels = {
  immediate: "Paiement immédiat",
  "7_days": "7 jours",
  "15_days": "15 jours",
  "30_days": "30 jours",
};

export const fiscalPositionLabels = { standard: "Standard", exempt: "Exonéré", export: "Export" };
