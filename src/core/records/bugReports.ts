import type { Words } from "../values/words";

/** What the platform accepts in a bug report, in the order in which the form offers it. */
export const bugReportTypes = ["bug", "affichage", "blocage", "donnee_incorrecte", "autre"] as const;
export const bugReportSeverities = ["low", "medium", "high", "critical"] as const;

export const bugTypeWords = {
  bug: "Bug",
  affichage: "Affichage",
  blocage: "Blocage",
  donnee_incorrecte: "Donnée incorrecte",
  autre: "Autre",
} satisfies Words<(typeof bugReportTypes)[number]>;

export const bugSeverityWords = {
  low: "Faible",
  medium: "Moyenne",
  high: "Élevée",
  critical: "Critique",
} satisfies Words<(typeof bugReportSeverities)[number]>;
