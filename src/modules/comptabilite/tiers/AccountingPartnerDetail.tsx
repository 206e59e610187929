import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { accountingApi } from "../accountingApi";
import { useAccountingResource } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { BalanceCard } from "../frame/BalanceCard";
import { accountingPartnerTypeWords } from "../records/partner";

export const AccountingPartnerDetail = ({ partnerId }: { partnerId: number }) => {
  const query = useAccountingResource(["partner", partnerId], () => accountingApi.partner(partnerId));
  const partner = query.data;

  return (
    <AccountingWorkspace
      title={partner?.name ?? "Client ou fournisseur"}
      description="Consultez le solde, les factures et les échéances de ce partenaire."
      actions={<RefreshButton queries={[query]} />}
      loading={query.isFetching}
      error={query.error}
    >
      {partner && (
        <BalanceCard
          balance={formatAccountingAmount(partner.balance, partner.currency)}
          active={partner.active}
          details={[
            ["Solde échu", formatAccountingAmount(partner.overdueBalance, partner.currency)],
            ["Type", wordOf(accountingPartnerTypeWords, partner.partnerType)],
          ]}
        />
      )}
    </AccountingWorkspace>
  );
};
