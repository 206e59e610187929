import { useState } from "react";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { businessReferenceConsumerModules, type ConsumerModule } from "@/core/records/consumerModules";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { mayReadModule } from "@/workspace/modules/guards/moduleAccess";

export const productModulePermissions = (module: ConsumerModule) =>
  ({ create: `${module}.create`, edit: `${module}.update` }) as const;

/** The module that the products' pages work for: the one that the URL names if the member may read it, else the first. */
export const useProductsConsumerModule = () => {
  const entitlements = useEntitlements();
  const may = useMay();
  const requested = useWorkspaceSearchParams().get("module");

  // The last known rights stay while they are checked again, so that an open form keeps what was typed.
  const [rights, setRights] = useState(entitlements);
  if (entitlements !== rights && entitlements.entitlementsStatus === "ready") setRights(entitlements);
  const loading = rights.entitlementsStatus !== "ready";

  const allowed = loading ? [] : businessReferenceConsumerModules.filter((module) => mayReadModule(module, rights));
  const consumerModule = allowed.find((module) => module === requested) ?? allowed[0] ?? null;
  const permissions = consumerModule && productModulePermissions(consumerModule);
  return {
    consumerModule,
    loading,
    mayCreate: permissions !== null && may(permissions.create),
    mayEdit: permissions !== null && may(permissions.edit),
  };
};
