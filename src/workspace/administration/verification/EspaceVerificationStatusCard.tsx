/*
 * Draws a card that tells where the workspace's verification request stands, with a link to the
 * verification page. The hook gives two rights and one query. describeVerification turns them into
 * the header's sentence and the link's label, while QueryView hands the same query's result to
 * VerificationDetails for the body. Header and body are thus chosen apart but from one state, and
 * a new case has to be thought of in both. Someone who may manage but not read still gets the
 * card, with a notice and the link.
 */
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { EspaceVerification } from "@/core/records/espace";
import { askManager } from "@/core/values/askManager";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { verificationStatusLabel } from "../espaceLabels";
import { useEspaceVerification } from "./useEspaceVerification";

/** Where the workspace's verification stands. */
export const EspaceVerificationStatusCard = ({ showAction = true }: { showAction?: boolean }) => {
  const { mayRead, mayManage, verification } = useEspaceVerification();
  // Either right is enough to show the card. The return comes after the hook, so the order of
  // hooks stays the same if the rights change between two renders.
  if (!mayRead && !mayManage) return null;

  // An action left out here means no link at all, whatever showAction says; showAction can only
  // take a link away.
  const { infos, action } = describeVerification({ mayRead, mayManage, verification });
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
      {!mayRead && <p>Votre rôle ne permet pas de consulter le suivi de vérification de cet espace. {askManager}</p>}
      <QueryView query={verification} loading="Chargement de la demande" skeleton={null}>
        {(latest) =>
          latest ? (
            <VerificationDetails verification={latest} />
          ) : (
            <EmptyState titre="Aucune demande" text="Aucune demande de vérification n’a encore été soumise." />
          )
        }
      </QueryView>
    </SectionHeader>
  );
};

/** Where a request stands, in a sentence, and the label of the link beside it. */
const describeVerification = ({
  mayRead,
  mayManage,
  verification: { data, error },
}: ReturnType<typeof useEspaceVerification>): { infos: string; action?: string } => {
  // The first test that holds wins. Without the right to read, the hook passes null in place of a
  // fetch, so neither data nor error is consulted.
  if (!mayRead) return { action: "Gérer la vérification", infos: "Accédez à la demande de vérification de l’espace." };
  if (error) return { action: "Consulter la vérification", infos: "L’état de la demande n’a pas pu être chargé." };
  // Undefined means not known yet, null means known to be none. Treated alike, they would announce
  // that there is no request while it is still loading.
  if (data === undefined) return { action: "Consulter la vérification", infos: "Chargement de la demande…" };
  if (data === null)
    return mayManage
      ? { action: "Faire vérifier l’espace", infos: "Envoyez les informations et justificatifs de l’établissement." }
      : { infos: "Aucune demande n’a encore été envoyée." };
  if (data.status === "pending") return { action: "Suivre la demande", infos: "Votre demande est en cours d’examen." };
  if (data.status === "approved")
    return { action: "Voir les détails", infos: "L’espace apparaît comme vérifié sur son portail Wi‑Fi public." };
  // Whatever is neither pending nor approved ends here and is worded as a refusal, so a further
  // status would be too until it gets its own test above.
  return mayManage
    ? {
        action: "Faire une nouvelle demande",
        infos: "Consultez le motif du refus avant d’envoyer une nouvelle demande.",
      }
    : { action: "Voir le refus", infos: "Consultez le motif du refus." };
};

const VerificationDetails = ({ verification }: { verification: EspaceVerification }) => {
  // The reason's row is spread in only when there is one. A pending request with two documents and
  // no reason gives three rows, the third showing 2, and then a list of two lines.
  const { status, soumisAt, documents, motifRejet } = verification;
  return (
    <>
      <DetailList
        details={[
          ["Statut", verificationStatusLabel(status)],
          ["Soumise le", <EspaceMoment at={soumisAt} />],
          ["Documents", documents.length],
          ...(motifRejet ? [["Motif du refus", motifRejet] as const] : []),
        ]}
      />
      {documents.length > 0 && (
        <ul aria-label="Justificatifs transmis" className="text-muted text-sm">
          {documents.map(({ kycDocumentId, documentType, dateCreation }) => (
            <li key={kycDocumentId}>
              {documentType} — ajouté le <EspaceMoment at={dateCreation} />
            </li>
          ))}
        </ul>
      )}
    </>
  );
};
