/*
 * Puts the same cards of active journals under a heading of their own, apart from the module's
 * home page.
 */
import { PageHeader } from "@/ui/page/header/PageHeader";
import { AccountingJournalHomePage } from "./AccountingJournalHomePage";

const AccountingJournalsPage = () => (
  <PageHeader titre="Journaux comptables" infos="Retrouvez vos journaux et les écritures qu’ils contiennent.">
    <AccountingJournalHomePage />
  </PageHeader>
);

export default AccountingJournalsPage;
