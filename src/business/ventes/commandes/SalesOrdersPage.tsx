import { Plus, ReceiptText } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { documentHref } from "../../commercial/documentHref";
import type { SalesDocument } from "../../commercial/records/salesDocument";
import { commercialStatusWords } from "../../commercial/records/workflow";
import { ventesApi } from "../../commercial/ventesApi";
import { useSaleMenu } from "./useSaleMenu";

const columns: FtTableColumn<SalesDocument>[] = [
  {
    key: "number",
    header: "Référence",
    isWide: true,
    render: ({ id, number }) => <span className="whitespace-nowrap">{number ?? `Document #${id}`}</span>,
  },
  { key: "client", header: "Client", label: "", render: ({ partnerName }) => partnerName },
  {
    key: "status",
    header: "Statut",
    render: ({ status, invoice }) => (
      <span className="inline-flex flex-wrap items-center gap-x-2">
        <StatusWord words={commercialStatusWords.ventes} value={status} />
        {invoice?.isCancelled && "Facture annulée"}
      </span>
    ),
  },
  {
    key: "notes",
    header: "Note",
    label: "",
    render: ({ notes }) => notes && <span className="line-clamp-2 text-muted">{notes}</span>,
  },
  {
    key: "total",
    header: "Montant",
    isNumber: true,
    isWide: true,
    label: "",
    render: ({ total, currency }) => <b className="font-semibold">{formatAccountingAmount(total, currency)}</b>,
  },
];

const SalesOrdersPage = () => {
  const router = useWorkspaceRouter();
  const { search, setSearch, debouncedSearch } = useListState({ inUrl: true });
  const sales = useEspaceQuery(
    ["ventes", "commandes", "liste", debouncedSearch],
    () => ventesApi.orders(debouncedSearch),
    { keepPrevious: true },
  );
  const menuOf = useSaleMenu();

  const actions: FtTableColumn<SalesDocument> = {
    key: "actions",
    header: "Actions",
    render: (sale) => (
      <MenuModal
        placement="bottom-right"
        ariaLabel={`Actions sur la vente ${sale.number || `#${sale.id}`}`}
        items={menuOf(sale)}
      />
    ),
  };
  const may = useMay();
  const newLink = may("ventes.create") && (
    <WorkspaceLink href="/espace/ventes/nouveau" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      Nouveau devis
    </WorkspaceLink>
  );
  return (
    <PageHeader
      titre="Ventes clients"
      infos="Créez vos devis, confirmez vos commandes, puis générez les factures depuis les ventes validées."
      actionApresMenu
      action={newLink}
    >
      <div className="flex flex-col gap-3">
        <SmartInput
          value={search}
          onSearchChange={setSearch}
          placeholder="Rechercher une référence, un client, une note ou scanner un code"
          scannerEnabled
          scannerLabel="Scanner une vente"
        />
        <QueryView
          query={sales}
          loading="Chargement des ventes"
          failure="Chargement des ventes impossible"
          empty={
            <EmptyState
              isSearch={Boolean(debouncedSearch)}
              icon={ReceiptText}
              isAllowed={may("ventes.create")}
              titre="Aucune vente"
              text="Créez un devis client, confirmez-le en commande, puis générez la facture depuis le module ventes."
            />
          }
        >
          {(rows) => (
            <FtTable
              rows={rows}
              columns={[...columns, actions]}
              getRowKey={({ id }) => id}
              onRowClick={(sale) => router.push(documentHref("ventes", sale))}
            />
          )}
        </QueryView>
      </div>
    </PageHeader>
  );
};

export default SalesOrdersPage;
