/*
 * Puts the cards of the active journals under the module's welcome heading; the cards load their
 * own data.
 */
import { PageHeader } from "@/ui/page/header/PageHeader";
import { AccountingJournalHomePage } from "./AccountingJournalHomePage";

const AccountingHomePage = () => (
  <PageHeader titre="Ma comptabilité" infos="Suivez vos opérations comptables et votre trésorerie au même endroit.">
    <AccountingJournalHomePage />
  </PageHeader>
);

export default AccountingHomePage;
