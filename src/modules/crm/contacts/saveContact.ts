import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import type { PartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { crmApi } from "../crmApi";

export const createContact = async (values: PartnerFormValues, creationId: string) =>
  crmApi.createPartner(await buildPartnerPayload(values, "crm"), creationId);
