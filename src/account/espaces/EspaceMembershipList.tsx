import { ArrowRightLeft } from "lucide-react";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import type { EspaceMembership } from "@/core/records/espace";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { espaceMemberStatusLabel, espaceRoleLabel } from "@/workspace/administration/espaceLabels";

type EspaceMembershipListProps = {
  espaces: EspaceMembership[];
  /** One of them is being opened. */
  isOpening: boolean;
  onOpen: (espace: EspaceMembership) => void;
};

/** The person's workspaces. Those that they were taken out of stay in sight, but closed. */
export const EspaceMembershipList = ({ espaces, isOpening, onOpen }: EspaceMembershipListProps) => (
  <CardAccueilGrid>
    {espaces.map((espace) => {
      const isActive = espace.memberStatus === "active";
      const open = isActive ? () => onOpen(espace) : undefined;
      return (
        <CardAccueil
          key={espace.espaceId}
          eyebrow="Espace Brevantil"
          title={espace.nom}
          statusLabel={espaceMemberStatusLabel(espace.memberStatus)}
          statusTone={isActive ? "good" : "neutral"}
          muted={!isActive}
          fields={[
            { label: "Domaine", value: <Hostname sousDomaine={espace.sousDomaine} /> },
            { label: "Rôle", value: espaceRoleLabel(espace.role) },
          ]}
          primaryAction={
            open && {
              label: "Ouvrir l’espace",
              icon: <ArrowRightLeft size={20} strokeWidth={1.75} aria-hidden />,
              className: "btn-blanc",
              disabled: isOpening,
              onClick: open,
            }
          }
          onOpen={open}
        />
      );
    })}
  </CardAccueilGrid>
);

/** Too long for most cards: it breaks between its two parts, and at the same place in each. */
const Hostname = ({ sousDomaine }: { sousDomaine: string }) => (
  <>
    {sousDomaine}
    <br />.{canonicalOrigin().hostname}
  </>
);
