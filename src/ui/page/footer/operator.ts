import { platformDomain } from "@/core/navigation/hosts/tenantDomain";

/**
 * Who runs the platform, as its public pages have to name them. Zeros stand where the company's own numbers go before
 * the platform opens to the public.
 */
export const operator = {
  name: "Brevantil",
  since: 2024,
  email: `contact@${platformDomain}`,
  telephone: "+261 20 00 000 00",
  town: "Antananarivo",
  registeredOffice: "Antananarivo, Madagascar",
  taxNumber: "0000000000",
  establishmentNumber: "00000 00 0000 0 00000",
  legalRepresentative: "la direction de Brevantil",
};
