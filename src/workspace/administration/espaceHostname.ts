import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";

export const espaceHostname = (sousDomaine: string) => `${sousDomaine}.${canonicalOrigin().hostname}`;
