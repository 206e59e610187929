import { Download, Users } from "lucide-react";
import { saveCsv } from "@/core/shell/saveFile";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { MarketingColumns } from "../frame/MarketingFormPanel";
import { MarketingPageLayout } from "../frame/MarketingPageLayout";
import { formatMarketingInteger } from "../frame/marketingFormat";
import { NameCell } from "../frame/NameCell";
import { marketingApi } from "../marketingApi";
import { consentWords, type MarketingContact } from "../records/contact";
import { ContactForm } from "./ContactForm";
import { CsvImportForm } from "./CsvImportForm";
import { PartnerSyncButton, usePartnersIntegration } from "./PartnerSyncButton";

const MarketingContactsPage = () => {
  const { search, setSearch, debouncedSearch } = useListState();
  const contacts = useEspaceQuery(
    ["marketing", "contacts", debouncedSearch],
    () => marketingApi.contacts(debouncedSearch),
    { keepPrevious: true },
  );
  const integration = usePartnersIntegration();

  const exportCsv = useAction(async () => saveCsv(await marketingApi.exportContacts(), "marketing-contacts.csv"), {
    failure: "marketing_export_unexpected_error",
  });

  return (
    <PageHeader titre="Contacts" infos="Ajoutez vos contacts et suivez leur accord pour recevoir vos communications.">
      <MarketingPageLayout search={search} onSearchChange={setSearch} queries={[contacts, integration]}>
        <MarketingColumns
          aside={
            <>
              <ContactForm />
              <CsvImportForm />
            </>
          }
        >
          <SectionHeader
            titre="Contacts marketing"
            infos="Consentement strict et historique d’activité"
            repeatsPageTitle
            action={
              <>
                <PartnerSyncButton integration={integration.data} />
                <Button icon={Download} title="Exporter" onClick={() => exportCsv.run()}>
                  <span className="max-sm:sr-only">Exporter</span>
                </Button>
              </>
            }
          />
          <QueryView
            query={contacts}
            loading="Chargement des contacts"
            empty={
              <EmptyState
                isSearch={Boolean(search)}
                icon={Users}
                titre="Aucun contact"
                text="Ajoutez ou importez des contacts marketing."
              />
            }
          >
            {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ contactId }) => contactId} />}
          </QueryView>
          {/* After the list, where a search for the person who wants to leave brings it into view. */}
          <p className="text-muted text-sm">
            Pour ne plus recevoir vos emails, on touche « Se désabonner » au bas du message. Un client archivé est
            désabonné aussi, même saisi de nouveau, tant que sa première fiche reste archivée.
          </p>
        </MarketingColumns>
      </MarketingPageLayout>
    </PageHeader>
  );
};

const describeActivity = ({ sentCount, openCount, clickCount }: MarketingContact) => {
  const [sent, opened, clicked] = [sentCount, openCount, clickCount].map(formatMarketingInteger);
  return `${sent} env. · ${opened} ouv. · ${clicked} ${clickCount > 1 ? "clics" : "clic"}`;
};

const columns: FtTableColumn<MarketingContact>[] = [
  { key: "contact", header: "Contact", render: ({ fullName, email }) => <NameCell name={fullName} detail={email} /> },
  { key: "societe", header: "Société", isTableOnly: true, render: ({ societe }) => societe ?? "Non renseignée" },
  {
    key: "consent",
    header: "Consentement",
    label: "",
    render: ({ consentStatus }) => <StatusWord words={consentWords} value={consentStatus} />,
  },
  { key: "activity", header: "Activité", label: "", render: describeActivity },
];

export default MarketingContactsPage;
