/*
 * Draws one verification request as a card: a badge and a sentence for its status, then the reason
 * for a refusal, the date of sending and the documents. The status picks its label, text, icon and
 * tone from a single table, so those four cannot drift apart.
 */
import { BadgeCheck, CircleX, Hourglass } from "lucide-react";
import type { UtilisateurVerification } from "@/core/records/account";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatDate, formatDateTime } from "@/ui/format";

/**
 * The keys must cover the statuses of UtilisateurVerification, as the lookup below has no
 * fallback. With "as const" the tones keep their literal types instead of widening to string,
 * which the badge's tone prop may then check.
 */
const statuses = {
  pending: {
    label: "En cours d’examen",
    text: "Votre demande est en cours d’examen. Vous pourrez consulter le résultat sur cette page.",
    icon: Hourglass,
    tone: "info",
  },
  approved: {
    label: "Identité vérifiée",
    text: "Votre identité a été vérifiée.",
    icon: BadgeCheck,
    tone: "good",
  },
  rejected: {
    label: "Demande refusée",
    text: "La demande n’a pas pu être validée. Consultez le motif ci-dessous, puis envoyez de nouveaux justificatifs.",
    icon: CircleX,
    tone: "warning",
  },
} as const;

/** What became of the documents that a person sent, and why. */
export const VerificationState = ({ verification }: { verification: UtilisateurVerification }) => {
  // The reason is shown whenever it is not empty, whatever the status says; null or an empty text
  // leaves out the whole block.
  const { status, soumisAt, motifRejet, documents } = verification;
  const { label, text, icon, tone } = statuses[status];
  // The time element carries soumisAt unformatted for machines and the formatted date for readers.
  // Documents are keyed by their id, because several may share one type, such as two sides of a
  // card.
  return (
    <article className="card flex flex-col gap-4">
      <div className="flex flex-col gap-2">
        <StatusBadge tone={tone} icon={icon}>
          {label}
        </StatusBadge>
        <p>{text}</p>
      </div>
      <dl className="flex flex-col gap-4">
        {motifRejet && (
          <div className="rounded-control bg-warning-soft p-3">
            <dt className="font-semibold text-warning">Motif du refus</dt>
            <dd className="wrap-anywhere">{motifRejet}</dd>
          </div>
        )}
        <div>
          <dt className="text-muted text-sm">Date d’envoi</dt>
          <dd>
            <time dateTime={soumisAt}>{formatDateTime(soumisAt)}</time>
          </dd>
        </div>
        <div>
          <dt className="text-muted text-sm">Justificatifs transmis</dt>
          {documents.map(({ kycDocumentId, documentType, dateCreation }) => (
            <dd key={kycDocumentId}>
              {documentType} — ajouté le {formatDate(dateCreation)}
            </dd>
          ))}
        </div>
      </dl>
    </article>
  );
};
