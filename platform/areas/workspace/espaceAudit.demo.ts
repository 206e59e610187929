import type { DemoData } from "@platform/core/area";
import { auditEntries } from "@platform/core/audit";
import { daysAgo } from "@platform/core/time";
import type { ModuleKey } from "@/core/records/moduleKeys";

type Row = [days: number, utilisateurId: number, action: string, entityType: string, codeModule: ModuleKey | null];

const rows: Row[] = [
  [120, 1, "Module activé", "module", "comptabilite"],
  [119, 2, "Exercice ouvert", "exercice", "comptabilite"],
  [64, 4, "Lieu ajouté", "lieu", null],
  [31, 1, "Module activé", "module", "rh"],
  [12, 1, "Membre modifié", "membre", null],
  [3, 4, "Profil modifié", "espace", null],
];

/** What has happened lately in the first workspace. */
export const espaceAuditDemo: DemoData = (store) => {
  rows.forEach(([days, utilisateurId, action, entityType, codeModule], index) => {
    store(auditEntries).add({
      espaceId: 1,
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
    });
  });
};
