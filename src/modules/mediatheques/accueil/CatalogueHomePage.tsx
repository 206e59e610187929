import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { GroupeButtons } from "../catalogue/GroupeButtons";
import { LatestWorksGrid } from "../catalogue/LatestWorksGrid";
import { useShownGroupe } from "../catalogue/useShownGroupe";
import { SearchCatalogueBar } from "../recherche/SearchCatalogueBar";
import { type MediathequeGroupe, mediathequeGroupes } from "../records/catalogue";
import { useRecentWorks } from "./useRecentWorks";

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
          <GroupeButtons value={shownGroupe} onChange={setShownGroupe} />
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
  return isShown && <LatestWorksGrid query={works} />;
};

export default CatalogueHomePage;
