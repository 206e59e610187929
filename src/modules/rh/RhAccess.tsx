import { LockKeyhole } from "lucide-react";
import type { PropsWithChildren } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { EmptyPage } from "@/ui/page/status/EmptyPage";

/** Shows a page of human resources to the members whose role allows it. */
export const RhAccess = ({ permission, children }: PropsWithChildren<{ permission: EspacePermissionKey }>) =>
  useEntitlements().hasEspacePermission(permission) ? (
    children
  ) : (
    <EmptyPage
      icon={LockKeyhole}
      titre="Accès réservé"
      text="Votre rôle ne permet pas de consulter ces données RH."
      action={
        <WorkspaceLink href="/espace/rh" className="btn-blanc">
          Retour aux ressources humaines
        </WorkspaceLink>
      }
    />
  );
