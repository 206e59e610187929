import { canonicalOrigin } from "@/core/navigation/tenantDomain";

export const espaceHostname = (sousDomaine: string) => `${sousDomaine}.${canonicalOrigin().hostname}`;
