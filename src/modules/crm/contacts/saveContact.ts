import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import type { PartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { crmApi } from "../crmApi";

export const createContact = async (values: PartnerFormValues, creationId: string) =>
  crmApi.createPartner(await buildPartnerPayload(values, "crm"), creationId);

/** Corrects a new contact whose answer was lost. */
export const changeContact = async (values: PartnerFormValues, { id }: { id: number }) => {
  const { revision } = await crmApi.partenaire(id);
  return crmApi.updatePartner(id, { ...(await buildPartnerPayload(values, "crm")), revision });
};
