import type { ReactNode } from "react";
import type { AuditEntry } from "@/core/records/espace";
import type { JsonObject } from "@/core/records/json";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { Modal } from "@/ui/modal/Modal";
import { AuditActor, entityOf, useModuleName } from "./auditDisplay";

/** All that is known of one operation. */
export const AuditEntryModal = ({ entry, onClose }: { entry: AuditEntry; onClose: () => void }) => {
  const nameModule = useModuleName();
  const { espaceAuditEntryId, espaceId, utilisateurId, action, codeModule, dateCreation } = entry;
  return (
    <Modal
      open
      titre={`Détail de l’action · ${action}`}
      onClose={onClose}
      actions={<Button onClick={onClose}>Fermer</Button>}
      bodyClassName="flex flex-col gap-6"
    >
      <div>
        <AuditActor entry={entry} size={56} />
        {utilisateurId === null && <p className="mt-2 text-muted">Action système</p>}
      </div>
      <AuditSection titre="Action et entité">
        <DetailList
          details={[
            ["Identifiant d’audit", espaceAuditEntryId],
            ["Espace", espaceId],
            ["Utilisateur", utilisateurId ?? "Système"],
            ["Action", action],
            ["Module", nameModule(codeModule)],
            ["Entité", entityOf(entry)],
            ["Date", <EspaceMoment at={dateCreation} />],
          ]}
        />
      </AuditSection>
      <AuditValues titre="Valeurs précédentes" values={entry.oldValues} />
      <AuditValues titre="Nouvelles valeurs" values={entry.newValues} />
      <AuditValues titre="Métadonnées" values={entry.metadata} />
      <AuditSection titre="Informations de requête">
        <DetailList
          details={[
            ["Identifiant de requête", entry.requestId],
            ["Adresse IP", entry.ipAddress ?? "—"],
            ["Agent utilisateur", entry.userAgent ?? "—"],
          ]}
        />
      </AuditSection>
    </Modal>
  );
};

const AuditSection = ({ titre, children }: { titre: string; children: ReactNode }) => (
  <section className="flex flex-col gap-2">
    <h4 className="font-semibold">{titre}</h4>
    {children}
  </section>
);

const AuditValues = ({ titre, values }: { titre: string; values: JsonObject | null }) => {
  const entries = Object.entries(values ?? {});
  return (
    <AuditSection titre={titre}>
      {entries.length === 0 ? (
        <p className="text-muted">Aucune donnée enregistrée.</p>
      ) : (
        <DetailList
          details={entries.map(([key, value]) => [
            key,
            <pre key={key} className="wrap-anywhere whitespace-pre-wrap font-sans">
              {typeof value === "string" ? value : JSON.stringify(value, null, 2)}
            </pre>,
          ])}
        />
      )}
    </AuditSection>
  );
};
