/** What the platform accepts in a bug report, in the order in which the form offers it. */
export const bugReportTypes = ["bug", "affichage", "blocage", "donnee_incorrecte", "autre"] as const;
export const bugReportSeverities = ["low", "medium", "high", "critical"] as const;
