/*
 * Shows the audit log of one commercial document, with a button that loads it again. The hook
 * brings the entries, `toEntry` turns each into the props of an `AuditEntry`, and times are
 * written in the time zone of the workspace. Where an entry lacks a usable name, tone or message,
 * a fallback is shown.
 */
import { RefreshCw } from "lucide-react";
import { memo } from "react";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { AuditEntry, type AuditTone, auditTones } from "@/ui/feedback/AuditEntry";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import type { AuditItem } from "../records/audit";
import type { CommercialModule } from "../records/workflow";
import { auditActionLabel, auditActionTone, formatAuditTime, summarizeAuditMetadata } from "./auditTexts";
import { useDocumentAudit } from "./useDocumentAudit";

type AuditPanelProps = { moduleSource: CommercialModule; documentId: number; documentLabel: string };

export const CommercialDocumentAuditPanel = memo(({ moduleSource, documentId, documentLabel }: AuditPanelProps) => {
  const timeZone = useTimeZone();
  const { data, error, isFetching, refetch } = useDocumentAudit(moduleSource, documentId);

  // The list depends on `data` alone, so entries already there stay visible beside the loading
  // bubble. The sentence for an empty log needs a loaded list of length 0, and so doesn't show
  // after a failure without data. `empty:hidden` keeps an empty list from taking up a gap.
  return (
    <aside aria-label="Audit du formulaire" className="card flex flex-col gap-3">
      <header className="flex items-start justify-between gap-3">
        <div>
          <p className="font-semibold text-accent text-sm">Journal audit</p>
          <h3 className="font-semibold text-lg">{`${documentLabel} #${documentId}`}</h3>
          <p className="text-muted text-sm">Qui a fait quoi, sur quoi et quand.</p>
        </div>
        <BoutonIcon icon={RefreshCw} aria-label="Actualiser l’audit" disabled={isFetching} onClick={() => refetch()} />
      </header>
      <InlineAlert error={error} />
      {isFetching && <LoadingBubble label="Chargement du document commercial" />}
      {!isFetching && data?.length === 0 && <p className="text-muted">Aucune action enregistrée pour ce document.</p>}
      <ol className="flex flex-col gap-4 empty:hidden">
        {data?.map((item) => (
          <AuditEntry key={item.auditId} {...toEntry(item, timeZone)} />
        ))}
      </ol>
    </aside>
  );
});

/**
 * `hasOwn` refuses inherited names such as "toString", which `in` would accept.
 */
const isTone = (tone: string): tone is AuditTone => Object.hasOwn(auditTones, tone);

/**
 * An empty email gives "Système", an unknown tone gives way to that of the action, and a message
 * of spaces to the action's label.
 */
const toEntry = (
  { action, actionLabel, actionTone, actionMessage, metadata, createdAt, ...actor }: AuditItem,
  timeZone: string,
) => ({
  actor: { name: actor.actorEmail || "Système", photo: actor.actorAvatarUrl, utilisateurId: actor.utilisateurId },
  action: {
    label: actionLabel,
    tone: isTone(actionTone) ? actionTone : auditActionTone(action),
    message: actionMessage.trim() || auditActionLabel(action),
  },
  details: summarizeAuditMetadata(metadata),
  time: formatAuditTime(createdAt, timeZone),
});
