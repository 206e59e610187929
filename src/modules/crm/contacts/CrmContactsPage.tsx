import { Plus, Upload, Users } from "lucide-react";
import { partnerTypeLabels } from "@/business/partenaires/records/partnerLabels";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { Pager } from "@/ui/data/Pager";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Input } from "@/ui/inputs/Input";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { chipsOf } from "@/ui/inputs/search/smartFilters";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { crmApi } from "../crmApi";
import { contactsPageSize, crmPartnerTypes } from "../records/contact";
import { CrmContactCard } from "./CrmContactCard";

const typeGroup = {
  id: "type",
  label: "Type de relation",
  multiple: false,
  options: crmPartnerTypes.map((type) => ({ id: type, value: type, label: `${partnerTypeLabels[type]}s` })),
};

const CrmContactsPage = () => {
  const may = useMay();
  const { search, setSearch, debouncedSearch, filter, setFilters, page, setPage } = useListState<"type">({
    inUrl: true,
  });
  // Typed like a search: a text that comes back from the address would lose the letters typed meanwhile.
  const tag = useListState({ inUrl: true, searchParam: "tag" });
  const origin = useListState({ inUrl: true, searchParam: "origin" });
  const type = filter("type");
  const query = {
    search: debouncedSearch,
    type,
    offset: (page - 1) * contactsPageSize,
    tag: tag.debouncedSearch,
    leadSource: origin.debouncedSearch,
  };
  const contacts = useEspaceQuery(["crm", "partners", query], () => crmApi.partners(query), { keepPrevious: true });

  const typedFilters = (
    <>
      <Input
        mode="label"
        label="Filtrer par tag exact"
        placeholder="Ex. VIP"
        maxLength={40}
        value={tag.search}
        onChange={({ target }) => tag.setSearch(target.value)}
      />
      <Input
        mode="label"
        label="Filtrer par origine"
        placeholder="Ex. Salon professionnel"
        maxLength={120}
        value={origin.search}
        onChange={({ target }) => origin.setSearch(target.value)}
      />
    </>
  );
  return (
    <PageHeader
      titre="Contacts et prospects"
      infos="Retrouvez chaque relation commerciale et ses prochaines actions."
      action={may("crm.create") && <CreationLinks />}
    >
      <div className="@container flex flex-col gap-3 sm:gap-4">
        <div className="grid @4xl:grid-cols-4 grid-cols-2 items-end gap-2">
          <div className="col-span-2">
            <SmartInput
              placeholder="Rechercher un nom, une société, un email ou un téléphone"
              maxLength={180}
              value={search}
              onSearchChange={setSearch}
              filterGroups={[typeGroup]}
              filterFields={<div className="flex flex-col gap-2 p-2 min-[761px]:hidden">{typedFilters}</div>}
              initialFilters={chipsOf(typeGroup, [type])}
              onFiltersChange={([chip]) => setFilters({ type: chip?.option.id ?? "" })}
            />
          </div>
          {/* On a phone they stand in the search field’s panel, until one of them is filled in. */}
          <div className={`contents ${tag.search || origin.search ? "" : "max-[761px]:hidden"}`}>{typedFilters}</div>
        </div>
        <QueryView
          query={contacts}
          loading="Chargement des contacts"
          skeleton={<CardsSkeleton cards={6} />}
          errorTitle="Chargement des contacts impossible"
          empty={
            <EmptyState
              isSearch={Boolean(search || type || tag.search || origin.search)}
              icon={Users}
              isAllowed={may("crm.create")}
              titre="Aucun contact"
              text="Ajoutez votre premier prospect ou ajustez les filtres de recherche."
            />
          }
        >
          {(rows) => (
            <CardAccueilGrid variant="contact">
              {rows.map((contact) => (
                <CrmContactCard key={contact.id} contact={contact} mayEdit={may("crm.update")} />
              ))}
            </CardAccueilGrid>
          )}
        </QueryView>
        {contacts.data && (
          <Pager
            page={page}
            pageSize={contactsPageSize}
            rowCount={contacts.data.length}
            disabled={contacts.isFetching}
            onPageChange={setPage}
          />
        )}
      </div>
    </PageHeader>
  );
};

const CreationLinks = () => (
  <>
    <WorkspaceLink href="/espace/crm/importer" title="Importer" className="btn-blanc">
      <Upload size={20} strokeWidth={1.75} aria-hidden />
      <span className="max-sm:sr-only">Importer</span>
    </WorkspaceLink>
    <WorkspaceLink href="/espace/crm/nouveau" title="Nouveau contact" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      <ShortLabel>Nouveau contact</ShortLabel>
    </WorkspaceLink>
  </>
);

export default CrmContactsPage;
