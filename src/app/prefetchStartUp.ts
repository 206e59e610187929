import { prefetchRequest } from "@/core/api/prefetchedRequests";
import { tenantSubdomainOf } from "@/core/navigation/hosts/tenantDomain";
import { currentLocationUrl } from "@/core/shell/nativeBridge";
import { prefetchMembershipsAndCatalog } from "@/core/workspace/createEspaceSelection";
import { rememberedEspace } from "@/core/workspace/rememberedEspace";
import { loadPage } from "@/routing/routeTable";

/**
 * Requests beside the session check all that the providers and the first page would request one after the other. They
 * still ask in their own order, and find the answers waiting.
 */
export const prefetchStartUp = () => {
  const { hostname, pathname } = currentLocationUrl();
  const tenantSubdomain = tenantSubdomainOf(hostname);
  const espaceId = rememberedEspace.guess(tenantSubdomain);
  prefetchMembershipsAndCatalog();
  if (espaceId !== null) prefetchRequest("/espaces/bootstrap", espaceId);
  // A workspace's pages open on its own host only.
  loadPage(pathname, tenantSubdomain === null ? null : espaceId);
};
