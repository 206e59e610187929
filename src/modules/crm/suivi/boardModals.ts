import { dynamic } from "@/core/navigation/routes/dynamic";

// Loaded when first opened, with the contact picker: a contact’s page holds both boards.

export const CrmOpportunityModal = dynamic(
  async () => (await import("../opportunites/CrmOpportunityModal")).CrmOpportunityModal,
);
export const CrmActivityModal = dynamic(async () => (await import("../activites/CrmActivityModal")).CrmActivityModal);
