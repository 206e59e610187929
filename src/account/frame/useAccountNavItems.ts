import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { useModules } from "@/core/workspace/contextModules";
import { accountNavItems } from "./accountNavItems";

/** The entries of the account's menu that the signed-in person sees on the current host, in order. */
export const useAccountNavItems = () => {
  const host = useTenantSubdomain() === null ? "canonical" : "tenant";
  const { canAccessHref } = useAccessControl();
  const { getModule } = useModules();
  return accountNavItems.filter(
    (item) => item.host === host && canAccessHref(item.href) && (!item.moduleKey || getModule(item.moduleKey)),
  );
};
