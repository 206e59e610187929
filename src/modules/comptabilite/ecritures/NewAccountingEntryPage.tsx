import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { StoppedPageError } from "../frame/StoppedPage";
import { AccountingEntryEditor } from "./editor/AccountingEntryEditor";

const NewAccountingEntryPage = () => {
  const asked = useWorkspaceSearchParams().get("journalId");
  const journalId = parseId(asked);
  if (asked !== null && journalId === null) throw new StoppedPageError("journalId comptable invalide.");
  return <AccountingEntryEditor key={journalId} entryId={null} initialJournalId={journalId} />;
};

export default NewAccountingEntryPage;
