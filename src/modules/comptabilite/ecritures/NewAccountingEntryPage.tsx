import { useNewDocumentAddress } from "@/business/operation/useNewDocumentAddress";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { StoppedPageError } from "../frame/StoppedPage";
import { AccountingEntryEditor } from "./editor/AccountingEntryEditor";

const NewAccountingEntryPage = () => {
  const query = useWorkspaceSearchParams();
  const journalText = query.get("journalId");
  const journalId = parseId(journalText);
  if (journalText !== null && journalId === null) throw new StoppedPageError("journalId comptable invalide.");
  const entryText = query.get("entryId");
  const addressed = entryText === null ? "new" : (parseId(entryText) ?? "invalid");
  const { toOpen, documentKey, keepId } = useNewDocumentAddress(addressed, "entryId");
  if (toOpen === "invalid") throw new StoppedPageError("entryId comptable invalide.");
  return (
    <AccountingEntryEditor
      key={`${journalId}/${documentKey}`}
      entryId={toOpen === "new" ? null : toOpen}
      initialJournalId={journalId}
      onCreated={keepId}
    />
  );
};

export default NewAccountingEntryPage;
