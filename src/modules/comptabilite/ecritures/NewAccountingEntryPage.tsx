import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { AccountingEntryEditor } from "./editor/AccountingEntryEditor";

const NewAccountingEntryPage = () => {
  const asked = useWorkspaceSearchParams().get("journalId");
  const journalId = parseId(asked);
  if (asked !== null && journalId === null) throw new Error("journalId comptable invalide.");
  return <AccountingEntryEditor key={journalId} entryId={null} initialJournalId={journalId} />;
};

export default NewAccountingEntryPage;
