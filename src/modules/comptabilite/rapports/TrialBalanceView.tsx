import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { codeAndName } from "../frame/codeAndName";
import type { DateRange } from "../records/period";
import type { TrialBalance } from "../records/report";
import { figureOrDash, formatBalance, MovementTotals, NoMovement } from "./reportParts";

const columns: FtTableColumn<TrialBalance["accounts"][number]>[] = [
  { key: "account", header: "Compte", isWide: true, render: codeAndName },
  {
    key: "opening",
    header: "Solde initial",
    isNumber: true,
    render: ({ openingBalance }) => (openingBalance === 0 ? "-" : formatBalance(openingBalance)),
  },
  { key: "debit", header: "Débit", isNumber: true, render: ({ debit }) => figureOrDash(debit) },
  { key: "credit", header: "Crédit", isNumber: true, render: ({ credit }) => figureOrDash(credit) },
  { key: "closing", header: "Solde", isNumber: true, render: ({ closingBalance }) => formatBalance(closingBalance) },
];

export const TrialBalanceView = ({ accounts, total, range }: TrialBalance & { range: DateRange }) => {
  const router = useWorkspaceRouter();
  if (accounts.length === 0) return <NoMovement />;
  return (
    <>
      <MovementTotals {...total} />
      <FtTable
        rows={accounts}
        columns={columns}
        getRowKey={({ accountId }) => accountId}
        onRowClick={({ accountId }) =>
          router.push(`/espace/comptabilite/accounts/${accountId}?${new URLSearchParams(range)}`)
        }
      />
      <p className="text-muted text-sm">D : solde débiteur. C : solde créditeur.</p>
    </>
  );
};
