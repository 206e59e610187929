import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";

/** Leads to the reception of a product, whose back button leads here again. */
export const ReceptionLink = ({ productId }: { productId: number }) => {
  const here = `${useWorkspacePathname()}?${useWorkspaceSearchParams()}`;
  const may = useMay();
  if (!may("inventaire.create")) return null;
  return (
    <WorkspaceLink
      href={`/espace/inventaire/receptions?produitId=${productId}&returnTo=${encodeURIComponent(here)}`}
      className="font-semibold underline"
    >
      Ouvrir la réception
    </WorkspaceLink>
  );
};
