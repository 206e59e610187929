import { useReturnHere } from "@/core/navigation/useReturnHere";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { askManager } from "@/core/values/askManager";
import { useMay } from "@/core/workspace/useMay";

/** Leads to the reception of a product, whose back button leads here again. */
export const ReceptionLink = ({ productId }: { productId: number }) => {
  const returnHere = useReturnHere();
  const may = useMay();
  if (!may("inventaire.create")) return askManager;
  return (
    <WorkspaceLink
      href={`/espace/inventaire/receptions?produitId=${productId}&${returnHere}`}
      className="font-semibold underline"
    >
      Ouvrir la réception
    </WorkspaceLink>
  );
};
