import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { facturationApi } from "../facturationApi";
import { auditEntityTypes } from "../records/audit";
import type { CommercialModule } from "../records/workflow";
import { ventesApi } from "../ventesApi";

/** The last 20 things done to a document, the latest first. Every write of the module reloads them. */
export const useDocumentAudit = (module: CommercialModule, documentId: number) => {
  const api = module === "ventes" ? ventesApi : facturationApi;
  return useEspaceQuery([module, "audit", documentId], () =>
    api.audit({ entityType: auditEntityTypes[module], entityId: documentId, limit: 20 }),
  );
};
