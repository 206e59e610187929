import { useAccountingRouteId } from "../frame/useAccountingRouteId";
import { AccountingEntryEditor } from "./editor/AccountingEntryEditor";

const AccountingEntryPage = () => {
  const entryId = useAccountingRouteId("entryId");
  return <AccountingEntryEditor key={entryId} entryId={entryId} initialJournalId={null} />;
};

export default AccountingEntryPage;
