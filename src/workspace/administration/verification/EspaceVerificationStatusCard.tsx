import { RefreshCw } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { EspaceVerification } from "@/core/records/espace";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { DetailList } from "../DetailList";
import { verificationStatusLabel } from "../espaceLabels";
import { formatEspaceDateTime } from "../formatEspaceDateTime";
import { describeVerification } from "./describeVerification";
import { useEspaceVerification } from "./useEspaceVerification";

/** Where the workspace's verification stands. */
export const EspaceVerificationStatusCard = ({ showAction = true }: { showAction?: boolean }) => {
  const view = useEspaceVerification();
  const { mayRead, mayManage, verification, error, reload } = view;
  if (!mayRead && !mayManage) return null;

  const { infos, action } = describeVerification(view);
  return (
    <SectionHeader
      mode="card"
      titre="État de votre demande"
      infos={infos}
      action={
        showAction &&
        action && (
          <WorkspaceLink href="/espace/verification" className="btn-blanc">
            {action}
          </WorkspaceLink>
        )
      }
    >
      {error && (
        <>
          <p role="alert" className="text-danger">
            {error}
          </p>
          <Button icon={RefreshCw} className="self-start" onClick={() => reload()}>
            Réessayer
          </Button>
        </>
      )}
      {!mayRead && <p>Votre rôle ne permet pas de consulter le suivi de vérification de cet espace.</p>}
      {verification === null && (
        <EmptyState titre="Aucune demande" text="Aucune demande de vérification n’a encore été soumise." />
      )}
      {verification && <VerificationDetails verification={verification} />}
    </SectionHeader>
  );
};

const VerificationDetails = ({ verification }: { verification: EspaceVerification }) => {
  const { status, soumisAt, documents, motifRejet } = verification;
  return (
    <>
      <DetailList
        details={[
          ["Statut", verificationStatusLabel(status)],
          ["Soumise le", formatEspaceDateTime(soumisAt)],
          ["Documents", documents.length],
          ...(motifRejet ? [["Motif du refus", motifRejet] as const] : []),
        ]}
      />
      {documents.length > 0 && (
        <ul aria-label="Justificatifs transmis" className="text-muted text-sm">
          {documents.map(({ kycDocumentId, documentType, dateCreation }) => (
            <li key={kycDocumentId}>
              {documentType} — ajouté le {formatEspaceDateTime(dateCreation)}
            </li>
          ))}
        </ul>
      )}
    </>
  );
};
