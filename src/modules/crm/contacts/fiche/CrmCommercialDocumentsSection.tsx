import { FileText } from "lucide-react";
import { useState } from "react";
import { documentHref } from "@/business/commercial/documentHref";
import { facturationApi } from "@/business/commercial/facturationApi";
import { formatRemainder, type Invoice } from "@/business/commercial/records/invoice";
import type { SalesDocument } from "@/business/commercial/records/salesDocument";
import { ventesApi } from "@/business/commercial/ventesApi";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useCrmIntegrations } from "../../crmQueries";
import { linkLook } from "../contactLinks";

export const CrmCommercialDocumentsSection = ({ partnerId }: { partnerId: number }) => {
  const { hasModule } = useEntitlements();
  const may = useMay();
  const { query, isActive } = useCrmIntegrations();
  const [showsQuotes, setShowsQuotes] = useState(false);
  const [showsInvoices, setShowsInvoices] = useState(false);

  const mayRead = (module: "ventes" | "facturation") => hasModule(module) && may(`${module}.read`);
  const offersQuotes = mayRead("ventes") && isActive("crmToSales");
  const offersInvoices = mayRead("facturation") && isActive("crmToBilling");

  if (!mayRead("ventes") && !mayRead("facturation")) return null;
  if (query.error)
    return (
      <ErrorPage
        mode="banner"
        title="Vérification des intégrations indisponible"
        error={query.error}
        onRetry={query.refetch}
      />
    );
  if (!offersQuotes && !offersInvoices) return <ActivationHint />;
  return (
    <section className="flex flex-col gap-3">
      <SectionHeader
        titre="Documents commerciaux"
        infos="Consultez les documents de ce contact dans les modules auxquels vous avez accès."
      >
        <div className="flex flex-wrap gap-2">
          {offersQuotes && (
            <Button aria-expanded={showsQuotes} onClick={() => setShowsQuotes(!showsQuotes)}>
              {showsQuotes ? "Masquer les devis" : "Afficher les devis"}
            </Button>
          )}
          {offersInvoices && (
            <Button aria-expanded={showsInvoices} onClick={() => setShowsInvoices(!showsInvoices)}>
              {showsInvoices ? "Masquer les factures" : "Afficher les factures"}
            </Button>
          )}
        </div>
        {offersQuotes && showsQuotes && <DocumentList kind={quotes} partnerId={partnerId} />}
        {offersInvoices && showsInvoices && <DocumentList kind={invoices} partnerId={partnerId} />}
      </SectionHeader>
    </section>
  );
};

const ActivationHint = () => (
  <SectionHeader mode="card" titre="Documents commerciaux" infos="Intégration selon les applications actives">
    <p>
      Pour afficher des devis ou des factures dans le CRM, activez les intégrations CRM → Ventes et CRM → Facturation
      depuis les permissions de l’espace. Chaque module reste utilisable séparément.
    </p>
  </SectionHeader>
);

type DocumentKind<Row> = {
  key: string;
  load: (partnerId: number) => Promise<Row[]>;
  columns: FtTableColumn<Row>[];
  loading: string;
  errorTitle: string;
  empty: { titre: string; text: string };
  caption: string;
};

const DocumentList = <Row extends { id: number }>({
  kind,
  partnerId,
}: {
  kind: DocumentKind<Row>;
  partnerId: number;
}) => {
  const documents = useEspaceQuery(["crm", kind.key, partnerId], () => kind.load(partnerId));
  return (
    <QueryView
      query={documents}
      loading={kind.loading}
      errorTitle={kind.errorTitle}
      empty={<EmptyState icon={FileText} {...kind.empty} />}
    >
      {(rows) => (
        <>
          <p className="text-muted text-sm">{kind.caption}</p>
          <FtTable rows={rows} columns={kind.columns} getRowKey={({ id }) => id} />
        </>
      )}
    </QueryView>
  );
};

const documentLink = ({ id, number }: Invoice | SalesDocument, href: string) => (
  <WorkspaceLink href={href} className={linkLook}>
    {number ?? `Brouillon ${id}`}
  </WorkspaceLink>
);

const quoteColumns: FtTableColumn<SalesDocument>[] = [
  { key: "number", header: "Devis", render: (quote) => documentLink(quote, documentHref("ventes", quote)) },
  { key: "date", header: "Date", render: ({ orderDate }) => formatDate(orderDate) },
  {
    key: "total",
    header: "Montant",
    isNumber: true,
    render: (quote) => formatAccountingAmount(quote.total, quote.currency),
  },
];

const quotes: DocumentKind<SalesDocument> = {
  key: "sales",
  load: (partnerId) => ventesApi.orders("", partnerId),
  columns: quoteColumns,
  loading: "Chargement des devis",
  errorTitle: "Devis indisponibles",
  empty: { titre: "Aucun devis", text: "Les devis de ce contact apparaîtront ici." },
  caption: "Les 100 devis les plus récents de ce contact.",
};

const invoiceColumns: FtTableColumn<Invoice>[] = [
  {
    key: "number",
    header: "Facture",
    render: (invoice) => documentLink(invoice, `/espace/facturation/factures/${invoice.id}`),
  },
  { key: "date", header: "Date", render: ({ issueDate }) => formatDate(issueDate) },
  {
    key: "total",
    header: "Montant",
    isNumber: true,
    isKeyFigure: true,
    render: ({ total, currency }) => formatAccountingAmount(total, currency),
  },
  {
    key: "remaining",
    header: "Reste à payer",
    isNumber: true,
    render: formatRemainder,
  },
];

const invoices: DocumentKind<Invoice> = {
  key: "invoices",
  load: (partnerId) => facturationApi.invoices("", partnerId),
  columns: invoiceColumns,
  loading: "Chargement des factures",
  errorTitle: "Factures indisponibles",
  empty: { titre: "Aucune facture", text: "Les factures de ce contact apparaîtront ici." },
  caption: "Les 100 factures les plus récentes de ce contact.",
};
