import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";

/** The works that a person is about to ask a library for. It can come before the person is a reader there. */
type Selection = { selectionId: number; espaceId: number; utilisateurId: number; works: number[] };
const selections = collection<Selection>()("mediathequeSelections", "selectionId");

export const selectedWorks = (own: Own, utilisateurId: number) => own(selections).find({ utilisateurId })?.works ?? [];

export const selectWorks = (own: Own, utilisateurId: number, works: number[]) => {
  const known = own(selections).find({ utilisateurId });
  if (known) own(selections).change(known.selectionId, { works });
  else own(selections).add({ utilisateurId, works });
};
