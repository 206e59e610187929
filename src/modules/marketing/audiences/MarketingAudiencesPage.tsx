import { UsersRound } from "lucide-react";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { MarketingColumns } from "../frame/MarketingFormPanel";
import { MarketingPageLayout } from "../frame/MarketingPageLayout";
import { formatMarketingInteger } from "../frame/marketingFormat";
import { NameCell } from "../frame/NameCell";
import { statusColumn } from "../frame/statusColumn";
import { marketingApi } from "../marketingApi";
import { audienceStatusWords, audienceTypeWords, type MarketingAudience } from "../records/audience";
import { AudienceForm } from "./AudienceForm";

const loadAudiencesPage = async () => {
  const [audiences, contacts] = await Promise.all([marketingApi.audiences(), marketingApi.contacts("")]);
  return { audiences, contactIds: contacts.map(({ contactId }) => contactId) };
};

const MarketingAudiencesPage = () => {
  const { search, setSearch } = useListState();
  // Not cached: a static audience would miss the contacts added since the last visit.
  const page = useEspaceQuery(["marketing", "audiences-page"], loadAudiencesPage, { noCache: true });

  return (
    <PageHeader titre="Audiences" infos="Regroupez vos contacts pour choisir les destinataires de vos campagnes.">
      <MarketingPageLayout search={search} onSearchChange={setSearch} queries={[page]}>
        <MarketingColumns aside={<AudienceForm contactIds={page.data?.contactIds} />}>
          <SectionHeader titre="Audiences" infos="" repeatsPageTitle />
          <QueryView query={page} loading="Chargement des audiences">
            {({ audiences }) => (
              <AudienceTable
                rows={searchRows(audiences, search, ({ name, description }) => [name, description])}
                isSearch={Boolean(search)}
              />
            )}
          </QueryView>
        </MarketingColumns>
      </MarketingPageLayout>
    </PageHeader>
  );
};

const describeMembers = ({ staticContacts }: MarketingAudience) =>
  staticContacts === null ? "Audience dynamique" : formatMarketingInteger(staticContacts);

const columns: FtTableColumn<MarketingAudience>[] = [
  { key: "name", header: "Nom", render: ({ name, description }) => <NameCell name={name} detail={description} /> },
  { key: "type", header: "Type", render: ({ audienceType }) => wordOf(audienceTypeWords, audienceType) },
  { key: "contacts", header: "Contacts", render: describeMembers },
  statusColumn(audienceStatusWords),
];

const AudienceTable = ({ rows, isSearch }: { rows: readonly MarketingAudience[]; isSearch: boolean }) =>
  rows.length === 0 ? (
    <EmptyState
      isSearch={isSearch}
      icon={UsersRound}
      titre="Aucune audience"
      text="Créez une audience statique ou dynamique."
    />
  ) : (
    <FtTable rows={rows} columns={columns} getRowKey={({ audienceId }) => audienceId} />
  );

export default MarketingAudiencesPage;
