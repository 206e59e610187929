import { useNewDocumentAddress } from "@/business/operation/useNewDocumentAddress";
import { useWorkspaceParams, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { StoppedPageError } from "../frame/StoppedPage";
import { AccountingEntryEditor } from "./editor/AccountingEntryEditor";

/** A saved entry, or a new one: it stays the same page when its first save gives it an address of its own. */
const AccountingEntryPage = () => {
  const { entryId } = useWorkspaceParams();
  const addressed = entryId === undefined ? "new" : (parseId(entryId) ?? "invalid");
  const journalText = useWorkspaceSearchParams().get("journalId");
  const journalId = parseId(journalText);
  const { toOpen, documentKey, keepId } = useNewDocumentAddress(
    addressed,
    (id) => `/espace/comptabilite/entries/${id}`,
  );
  if (toOpen === "invalid") throw new StoppedPageError("entryId comptable invalide.");
  if (toOpen === "new" && journalText !== null && journalId === null)
    throw new StoppedPageError("journalId comptable invalide.");
  return (
    <AccountingEntryEditor
      key={documentKey}
      entryId={toOpen === "new" ? null : toOpen}
      initialJournalId={toOpen === "new" ? journalId : null}
      onCreated={keepId}
    />
  );
};

export default AccountingEntryPage;
