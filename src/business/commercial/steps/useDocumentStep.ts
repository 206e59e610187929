import { useQueryClient } from "@tanstack/react-query";
import { refreshQueries } from "@/core/api/queryClient";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { type ActionOptions, useAction } from "@/ui/data/useAction";
import { isSameValue } from "@/ui/form/mergeChanges";
import { changedMessage } from "../form/documentTexts";
import { readDocument, type StoredDocument } from "../readDocument";
import type { CommercialModule } from "../records/workflow";

/**
 * An action on a document outside its form. The page may have stood open while a colleague changed the document, so it is
 * read again first. `run` takes it as the page shows it: if it has changed since, the page shows the change, and the
 * person presses again.
 */
export const useDocumentStep = <Shown extends StoredDocument, Rest extends unknown[], Result>(
  module: CommercialModule,
  step: (shown: Shown, ...rest: Rest) => Promise<Result>,
  options: ActionOptions<[Shown, ...Rest], Result>,
) => {
  const queryClient = useQueryClient();
  const run = async (shown: Shown, ...rest: Rest) => {
    try {
      if (!isStillAs(shown, await readDocument(module, shown.id))) throw new Error(changedMessage);
      return await step(shown, ...rest);
    } catch (error) {
      // Whatever was refused, the page may be outdated.
      if (!(error instanceof ApiNetworkError)) void refreshQueries(queryClient, [module]);
      throw error;
    }
  };
  return useAction(run, options);
};

/** Compares the fields that both have: a row of a list has no lines. */
const isStillAs = (shown: StoredDocument, latest: StoredDocument) => {
  const shownFields = new Map<string, unknown>(Object.entries(shown));
  return Object.entries(latest).every(
    ([field, value]) => !shownFields.has(field) || isSameValue(shownFields.get(field), value),
  );
};
