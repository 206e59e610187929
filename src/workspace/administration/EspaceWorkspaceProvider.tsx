import { LockKeyhole } from "lucide-react";
import { createContext, type PropsWithChildren, useContext, useMemo } from "react";
import type { EspaceContexte, EspacePermissionDecision } from "@/core/records/espace";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { EmptyPage } from "@/ui/page/status/EmptyPage";
import { ErrorPage } from "@/ui/page/status/ErrorPage";

/** What the pages that manage a workspace share. */
export type EspaceWorkspaceContextValue = {
  espace: EspaceContexte["espace"];
  espaceId: number;
  membreActif: EspaceContexte["membre"];
  devise: string;
  permissions: EspacePermissionDecision[];
};

const EspaceWorkspaceContext = createContext<EspaceWorkspaceContextValue | null>(null);

export const useEspaceWorkspace = () => {
  const value = useContext(EspaceWorkspaceContext);
  if (!value) throw new Error("useEspaceWorkspace doit être utilisé dans EspaceWorkspace.");
  return value;
};

type OpenEspaceProps = PropsWithChildren<{ contexte: EspaceContexte; permissions: EspacePermissionDecision[] }>;

const OpenEspace = ({ contexte, permissions, children }: OpenEspaceProps) => {
  const value = useMemo((): EspaceWorkspaceContextValue => {
    const { espace, membre, parametres } = contexte;
    return {
      espace,
      espaceId: espace.espaceId,
      membreActif: membre,
      devise: parametres.devise,
      permissions,
    };
  }, [contexte, permissions]);
  return <EspaceWorkspaceContext value={value}>{children}</EspaceWorkspaceContext>;
};

/**
 * Waits for the workspace and the person's rights there. Once they are held the pages stay, also while both are read
 * again or can't be: somebody may be typing there. Another workspace starts everything afresh.
 */
export const EspaceWorkspaceProvider = ({ children }: PropsWithChildren) => {
  const { contexte, selectionStatus, retry } = useEspaceActive();
  const { espacePermissions, entitlementsStatus, retry: retryEntitlements } = useEntitlements();

  if (contexte && espacePermissions.length > 0) {
    return (
      <OpenEspace key={contexte.espace.espaceId} contexte={contexte} permissions={espacePermissions}>
        {children}
      </OpenEspace>
    );
  }
  if (selectionStatus === "loading") return <LoadingBubble label="Chargement de l’espace et des autorisations" />;
  if (selectionStatus === "networkError") {
    return <ErrorPage mode="banner" error={new Error("L’espace n’a pas pu être chargé.")} onRetry={retry} />;
  }
  if (!contexte) return <NotMember />;
  if (entitlementsStatus === "loading")
    return <LoadingBubble label={`Chargement des droits de ${contexte.espace.nom}`} />;
  if (entitlementsStatus === "networkError") {
    const error = new Error("Les droits de l’espace n’ont pas pu être chargés.");
    return <ErrorPage mode="banner" error={error} onRetry={retryEntitlements} />;
  }
  throw new Error("Les permissions de l’espace sont absentes du contrat.");
};

/** A link to another business's page may reach anybody, such as a reader of its media library. */
const NotMember = () => (
  <EmptyPage
    icon={LockKeyhole}
    titre="Cette page est réservée aux membres de l’espace"
    text="Demandez à son propriétaire de vous inviter, ou ouvrez l’un de vos espaces."
    action={
      <CrossHostLink href="/comptes/espaces" className="btn-principal">
        Mes espaces
      </CrossHostLink>
    }
  />
);
