import { formatDateTime } from "@/ui/format";
import type { AuditItem } from "../records/audit";

/** In both tables, the first word that the action’s code contains wins. */
const labels = [
  ["create", "Création"],
  ["update", "Modification"],
  ["confirm", "Confirmation"],
  ["invoice", "Facturation"],
  ["cancel", "Annulation"],
  ["pay", "Paiement"],
  ["send", "Envoi"],
  ["back_to_quote", "Retour en devis"],
  ["back_to_draft", "Retour en brouillon"],
] as const;

const tones = [
  [/create|confirm|issue/, "success"],
  [/update|send|back_to_quote|back_to_draft/, "warning"],
  [/cancel|delete/, "danger"],
] as const;

const codeOf = (action: unknown) => (typeof action === "string" ? action.trim() : "");

export const auditActionLabel = (action: unknown) => {
  const code = codeOf(action);
  return labels.find(([word]) => code.includes(word))?.[1] ?? (code || "Action inconnue");
};

export const auditActionTone = (action: unknown) =>
  tones.find(([words]) => words.test(codeOf(action)))?.[1] ?? "neutral";

/** Whether a quote was changed after it was sent. The latest entry comes first. */
export const isChangedSinceSent = (history: readonly Pick<AuditItem, "action">[]) =>
  history.find(({ action }) => /update|send/.test(action))?.action.includes("update") ?? false;

export const formatAuditTime = (createdAt: unknown, timeZone: string) => {
  if (typeof createdAt !== "string") return "";
  return Number.isNaN(Date.parse(createdAt)) ? createdAt : formatDateTime(createdAt, { timeZone });
};

export const summarizeAuditMetadata = (metadata: AuditItem["metadata"] | undefined) =>
  Object.entries(metadata ?? {})
    .filter(([key, value]) => key !== "utilisateurId" && key !== "utilisateur_id" && value !== null && value !== "")
    .slice(0, 3)
    .map(([key, value]) => `${key}: ${typeof value === "object" ? JSON.stringify(value) : value}`)
    .join(" · ");
