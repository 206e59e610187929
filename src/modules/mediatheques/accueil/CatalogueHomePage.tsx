import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { GroupeButtons } from "../catalogue/GroupeButtons";
import { HeldWorks } from "../catalogue/HeldWorks";
import { WorkGrid, WorksSkeleton } from "../catalogue/WorkGrid";
import { SearchCatalogueBar } from "../recherche/SearchCatalogueBar";
import { type MediathequeGroupe, mediathequeGroupes } from "../records/catalogue";
import { useRecentWorks } from "./useRecentWorks";
import { useShownGroupe } from "./useShownGroupe";

const CatalogueHomePage = () => {
  const [shownGroupe, setShownGroupe] = useShownGroupe();
  return (
    <PageHeader titre="Catalogue" infos="Retrouvez les nouveautés de votre catalogue et recherchez une œuvre.">
      <div className="grid gap-6">
        <section className="grid gap-3">
          <SectionHeader
            titre="Bienvenue dans la médiathèque"
            infos="Consultez les nouveautés ou recherchez un contenu parmi les œuvres de votre espace."
            repeatsPageTitle
          />
          <SearchCatalogueBar />
        </section>
        <section className="grid gap-3">
          <SectionHeader titre="Nouveautés du catalogue" infos="" />
          <GroupeButtons label="Type d’œuvre" value={shownGroupe} onChange={setShownGroupe} />
          {/* All are loaded when the page opens, so that a change of group shows its works at once. */}
          {mediathequeGroupes.map((groupe) => (
            <RecentWorks key={groupe} groupe={groupe} isShown={groupe === shownGroupe} />
          ))}
        </section>
      </div>
    </PageHeader>
  );
};

const RecentWorks = ({ groupe, isShown }: { groupe: MediathequeGroupe; isShown: boolean }) => {
  const works = useRecentWorks(groupe);
  if (!isShown) return null;
  return (
    <QueryView
      query={works}
      loading="Chargement des nouveautés"
      skeleton={
        <WorkGrid>
          <WorksSkeleton />
        </WorkGrid>
      }
      failure="La médiathèque est temporairement inaccessible."
      empty={<EmptyState titre="Aucune nouveauté" text="Aucun contenu n’est encore enregistré dans cette catégorie." />}
    >
      {(items) => (
        <WorkGrid>
          <HeldWorks works={items} />
        </WorkGrid>
      )}
    </QueryView>
  );
};

export default CatalogueHomePage;
