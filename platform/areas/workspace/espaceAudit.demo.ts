/*
 * Fills the audit history of the demo grocery with a few past actions. Each short row is completed
 * with the fields that the rows share, then stored in order.
 */
import type { DemoData } from "@platform/core/area";
import { auditEntries, type StoredAuditEntry } from "@platform/core/audit";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import type { ModuleKey } from "@/core/records/moduleKeys";

type Row = [
  days: number,
  utilisateurId: number,
  action: string,
  entityType: string,
  codeModule: ModuleKey | null,
  more?: Partial<StoredAuditEntry>,
];

/**
 * From oldest to newest: the audit route reverses the stored order to show the latest first.
 */
const rows: Row[] = [
  [120, demo.hanta, "Module activé", "module", "comptabilite"],
  [119, demo.tiana, "Exercice ouvert", "exercice", "comptabilite"],
  [64, demo.noro, "Lieu ajouté", "lieu", null],
  [31, demo.hanta, "Module activé", "module", "rh"],
  [12, demo.hanta, "Membre modifié", "membre", null, { entityId: "3", metadata: { email: "mamy@brevantil.test" } }],
  [3, demo.noro, "Profil modifié", "espace", null],
];

/** What has happened lately at the Épicerie. */
export const espaceAuditDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  rows.forEach(([days, utilisateurId, action, entityType, codeModule, more], index) => {
    // A module's entry is identified by the module's key, such as "rh", and the others by "1". The
    // extra fields are spread last, so they win: the changed member gets "3".
    own(auditEntries).add({
      utilisateurId,
      action,
      entityType,
      entityId: entityType === "module" && codeModule ? codeModule : "1",
      codeModule,
      oldValues: null,
      newValues: null,
      metadata: {},
      requestId: `demo-${index + 1}`,
      ipAddress: null,
      userAgent: null,
      dateCreation: daysAgo(days),
      ...more,
    });
  });
};
