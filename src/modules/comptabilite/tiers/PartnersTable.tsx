import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { searchRows } from "@/core/values/searchRows";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { activeColumn } from "../frame/statusColumn";
import type { AccountingPartner } from "../records/partner";
import { type ListedPartnerType, partnerKinds } from "./partnerKinds";

type PartnersTableProps = { partners: AccountingPartner[]; partnerType: ListedPartnerType; search: string };

export const PartnersTable = ({ partners, partnerType, search }: PartnersTableProps) => {
  const currency = useAccountingCurrency();
  if (partners.some((partner) => partner.currency !== currency))
    throw new Error("accounting_partner_currency_mismatch");

  const found = searchRows(partners, search, ({ name }) => [name]);
  if (found.length === 0) return <EmptyState isSearch />;

  const { path, nameHeader } = partnerKinds[partnerType];
  const money = (amount: number) => formatAccountingAmount(amount, currency);
  const columns: FtTableColumn<AccountingPartner>[] = [
    {
      key: "name",
      header: nameHeader,
      isWide: true,
      render: ({ partnerId, name }) => (
        <WorkspaceLink href={`${path}/${partnerId}`} className="hover:underline">
          {name}
        </WorkspaceLink>
      ),
    },
    { key: "balance", header: "Solde", isNumber: true, isKeyFigure: true, render: (row) => money(row.balance) },
    {
      key: "overdue",
      header: "Échu",
      isNumber: true,
      render: ({ overdueBalance }) => (
        <span className={overdueBalance > 0 ? "text-danger" : "ft-table-only"}>{money(overdueBalance)}</span>
      ),
    },
    {
      key: "creditLimit",
      header: "Limite de crédit",
      isNumber: true,
      render: ({ creditLimit }) =>
        creditLimit === null ? <span className="ft-table-only">Non définie</span> : money(creditLimit),
    },
    activeColumn,
  ];
  return <FtTable rows={found} columns={columns} getRowKey={({ partnerId }) => partnerId} />;
};
