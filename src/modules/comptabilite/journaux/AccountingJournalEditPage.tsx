/*
 * Opens the journal form on the journal named in the URL.
 */
import { useAccountingRouteId } from "../frame/useAccountingRouteId";
import AccountingJournalCreatePage from "./AccountingJournalCreatePage";

const AccountingJournalEditPage = () => {
  const journalId = useAccountingRouteId("journalId");
  // The key remounts the form when the id changes; otherwise it would keep the values copied from
  // the previous journal.
  return <AccountingJournalCreatePage key={journalId} journalId={journalId} />;
};

export default AccountingJournalEditPage;
