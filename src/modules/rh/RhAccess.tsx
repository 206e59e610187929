import { LockKeyhole } from "lucide-react";
import type { PropsWithChildren } from "react";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { EmptyState } from "@/ui/feedback/EmptyState";

/** Shows a page of human resources to the members whose role allows it. */
export const RhAccess = ({ permission, children }: PropsWithChildren<{ permission: EspacePermissionKey }>) =>
  useEntitlements().hasEspacePermission(permission) ? (
    children
  ) : (
    <EmptyState icon={LockKeyhole} titre="Accès réservé" text="Votre rôle ne permet pas de consulter ces données RH." />
  );
