/*
 * Chooses the sentence and button label for a verification request from plain values alone,
 * without hooks or drawing. The tests run in a fixed order, from the right to read, through error
 * and loading, to the request's own status, and the first that holds wins.
 */
import type { EspaceVerification } from "@/core/records/espace";

type VerificationView = {
  mayRead: boolean;
  mayManage: boolean;
  /**
   * Only its presence counts: the message itself never reaches the summary.
   */
  error: string | null;
  /** Undefined until it is known. */
  verification: Pick<EspaceVerification, "status"> | null | undefined;
};

/**
 * The action is missing in one case: there is no request, and the person may not manage
 * verification.
 */
type Summary = { infos: string; action?: string };

/** Where a request stands, in a sentence, and what the button beside it leads to. */
export const describeVerification = ({ mayRead, mayManage, error, verification }: VerificationView): Summary => {
  if (!mayRead) return { action: "Gérer la vérification", infos: "Accédez à la demande de vérification de l’espace." };
  if (error) return { action: "Consulter la vérification", infos: "L’état de la demande n’a pas pu être chargé." };
  if (verification === undefined) return { action: "Consulter la vérification", infos: "Chargement de la demande…" };
  if (verification === null)
    return mayManage
      ? { action: "Faire vérifier l’espace", infos: "Envoyez les informations et justificatifs de l’établissement." }
      : { infos: "Aucune demande n’a encore été envoyée." };
  if (verification.status === "pending")
    return { action: "Suivre la demande", infos: "Votre demande est en cours d’examen." };
  if (verification.status === "approved")
    return { action: "Voir les détails", infos: "L’espace apparaît comme vérifié sur son portail Wi-Fi public." };
  // Reached by a status that is neither pending nor approved. A manager is offered a new request,
  // others only the reason.
  return mayManage
    ? {
        action: "Faire une nouvelle demande",
        infos: "Consultez le motif du refus avant d’envoyer une nouvelle demande.",
      }
    : { action: "Voir le refus", infos: "Consultez le motif du refus." };
};
