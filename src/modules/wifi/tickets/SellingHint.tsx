import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";

/** Who has a printed card in the hand looks for its sale in the lists of tickets. */
export const SellingHint = ({ siteId }: { siteId: number }) =>
  useMay()("wifi.create") && (
    <p className="mb-3 text-muted text-sm">
      Pour vendre un ticket prêt, ouvrez{" "}
      <WorkspaceLink href={`/espace/wifi?siteId=${siteId}`} className="font-semibold text-accent underline">
        l’accueil Wi-Fi
      </WorkspaceLink>
      , puis « Créer un ticket ».
    </p>
  );
