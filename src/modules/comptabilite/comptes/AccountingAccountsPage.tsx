import { BookOpen, Plus } from "lucide-react";
import { useMemo } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { searchRows } from "@/core/values/searchRows";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { useAccountingAccounts } from "../accountingQueries";
import type { AccountingAccount } from "../records/account";
import { AccountsTable } from "./AccountsTable";
import { accountNatureLabel } from "./accountingAccountForm";
import { accountRows } from "./accountRows";

const AccountingAccountsPage = () => {
  const router = useWorkspaceRouter();
  const accounts = useAccountingAccounts();
  const { search, setSearch } = useListState({ inUrl: true });
  useToastFeedback({ error: accounts.error?.message });

  const newButton = (
    <Button look="main" icon={Plus} onClick={() => router.push("/espace/comptabilite/accounts/new")}>
      <ShortLabel>Nouveau compte</ShortLabel>
    </Button>
  );
  return (
    <PageHeader
      titre="Plan comptable"
      infos="Organisez les comptes utilisés pour enregistrer vos opérations."
      action={newButton}
    >
      <div className="flex flex-col gap-4">
        <SmartInput placeholder="Code, nom ou type" value={search} onSearchChange={setSearch} />
        <QueryView
          query={accounts}
          loading="Chargement des comptes comptables"
          empty={
            <EmptyState
              icon={BookOpen}
              titre="Aucun compte"
              text="Créez les comptes dans lesquels vos opérations seront enregistrées."
            />
          }
        >
          {(chart) => <FoundAccounts chart={chart} search={search} />}
        </QueryView>
      </div>
    </PageHeader>
  );
};

export default AccountingAccountsPage;

const FoundAccounts = ({ chart, search }: { chart: AccountingAccount[]; search: string }) => {
  const rows = useMemo(() => accountRows(chart), [chart]);
  const found = searchRows(rows, search, (row) => [row.code, row.name, accountNatureLabel(row.accountNature)]);
  return (
    <>
      {/* Hidden, not unmounted: a search that finds nothing must not drop the edit of a row. */}
      <div hidden={found.length === 0}>
        <AccountsTable rows={found} />
      </div>
      {found.length === 0 && <EmptyState isSearch />}
    </>
  );
};
