/*
 * Lists the actions that undo a document's progress, and filters them by the workflow rules. A
 * confirmed order offers both, a cancelled one only the return to draft, a paid invoice none.
 */
import { type CommercialModule, canCancelDocument, canReturnToDraft } from "../records/workflow";

const reversals = [
  { action: "backToDraft", label: "Remettre en brouillon", danger: false, isPossible: canReturnToDraft },
  { action: "cancel", label: "Annuler document", danger: true, isPossible: canCancelDocument },
] as const;

/** The ways back that a document’s status leaves open. */
export const reversalsOf = (module: CommercialModule, status: string) =>
  reversals.filter(({ isPossible }) => isPossible(module, status));

export type Reversal = (typeof reversals)[number]["action"];
