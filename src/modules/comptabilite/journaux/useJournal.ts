import { useAccountingJournals } from "../accountingQueries";
import { StoppedPageError } from "../frame/StoppedPage";

/** A journal of the list. One that a fresh list doesn't hold stops the page. */
export const useJournal = (journalId: number | undefined) => {
  const journals = useAccountingJournals();
  const journal = journals.data?.find((known) => known.journalId === journalId);
  if (journalId !== undefined && !journal && journals.isSuccess && !journals.isFetching)
    throw new StoppedPageError("Le journal comptable est introuvable.");
  return { journal, journals };
};
