import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { type Article, articleTypeWords } from "../references/records/article";

const columnsIn = (currency: string): FtTableColumn<Article>[] => [
  {
    key: "reference",
    header: "Référence",
    label: "",
    isDetail: true,
    render: ({ reference, sku }) => (reference?.trim() ? reference : sku),
  },
  { key: "name", header: "Produit", label: "", isName: true, render: ({ name }) => name },
  {
    key: "type",
    header: "Type",
    label: "",
    render: ({ articleType }) => wordOf(articleTypeWords, articleType),
  },
  {
    key: "status",
    header: "Statut",
    render: ({ active }) => (
      <span className={active ? "ft-table-only" : undefined}>
        <StatusBadge tone={active ? "good" : "neutral"}>{active ? "Actif" : "Inactif"}</StatusBadge>
      </span>
    ),
  },
  {
    key: "salePrice",
    header: "Prix vente",
    label: "",
    isNumber: true,
    isKeyFigure: true,
    render: ({ salePrice }) => formatAccountingAmount(salePrice, currency),
  },
  {
    key: "costPrice",
    header: "Coût",
    isNumber: true,
    render: ({ costPrice }) => formatAccountingAmount(costPrice, currency),
  },
];

type ProductsTableProps = { rows: Article[]; onOpen?: (article: Article) => void };

export const ProductsTable = ({ rows, onOpen }: ProductsTableProps) => (
  <FtTable rows={rows} columns={columnsIn(useAccountingCurrency())} getRowKey={({ id }) => id} onRowClick={onOpen} />
);
