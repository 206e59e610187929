import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { GroupeButtons } from "../catalogue/GroupeButtons";
import { HeldWorks } from "../catalogue/HeldWorks";
import { useShownGroupe } from "../catalogue/useShownGroupe";
import { WorkRow, WorksSkeleton } from "../catalogue/WorkGrid";
import { catalogueApi } from "../mediathequesApi";
import { SearchCatalogueBar } from "../recherche/SearchCatalogueBar";
import { useRecentWorks } from "./useRecentWorks";

const classifications = [
  { href: "/espace/mediatheques/genres", label: "Genres" },
  { href: "/espace/mediatheques/acteurs", label: "Artistes et acteurs" },
  { href: "/espace/mediatheques/groupes", label: "Groupes" },
  { href: "/espace/mediatheques/pays", label: "Pays" },
  { href: "/espace/mediatheques/companies", label: "Sociétés de production" },
  { href: "/espace/mediatheques/plateformes", label: "Chaînes et plateformes" },
];

const management = [
  {
    href: "/espace/mediatheques/demandes",
    eyebrow: "Demandes des clients",
    title: "Traiter les demandes",
    text: "Consultez les contenus demandés, préparez-les et suivez leur remise aux lecteurs.",
    action: "Voir les demandes",
  },
  {
    href: "/espace/mediatheques/transferts",
    eyebrow: "Transferts",
    title: "Préparer un support",
    text: "Copiez des contenus vers une clé USB, un disque externe ou un appareil Android.",
    action: "Gérer les transferts",
  },
  {
    href: "/espace/mediatheques/catalogues",
    eyebrow: "Catalogue",
    title: "Retrouver une œuvre",
    text: "Parcourez les films, séries et autres contenus proposés dans votre espace.",
    action: "Voir le catalogue",
  },
  {
    href: "/espace/mediatheques/lecteurs",
    eyebrow: "Lecteurs",
    title: "Gérer les accès",
    text: "Consultez les personnes associées à la médiathèque et leurs droits de consultation.",
    action: "Voir les lecteurs",
  },
];

const MediathequeHomePage = () => {
  const router = useWorkspaceRouter();
  const [groupe, setGroupe] = useShownGroupe();
  const recent = useRecentWorks(groupe);
  const trends = useEspaceQuery(["mediatheques", "trends"], catalogueApi.trends, { staleTime: 60_000 });

  return (
    <PageHeader titre="Médiathèque" infos="Organisez vos catalogues et retrouvez vos contenus au même endroit.">
      <div className="grid grid-cols-1 gap-6">
        <section className="grid grid-cols-1 gap-3">
          <SectionHeader
            titre="Bienvenue dans Médiathèque"
            infos="Parcourez les films, séries, animés et dessins animés disponibles et retrouvez leurs informations."
            repeatsPageTitle
          />
          <SearchCatalogueBar placeholder="Rechercher dans la médiathèque" required />
        </section>

        <section className="grid grid-cols-1 gap-3">
          <SectionHeader titre="Nouveautés" infos="" />
          <GroupeButtons value={groupe} onChange={setGroupe} />
          <QueryView
            query={recent}
            loading="Chargement des nouveautés"
            skeleton={
              <WorkRow>
                <WorksSkeleton />
              </WorkRow>
            }
            errorTitle="Nouveautés indisponibles"
            failure={() => "Les œuvres récentes ne peuvent pas être chargées."}
            empty={
              <EmptyState
                titre="Aucune nouveauté"
                text="Aucune œuvre de cette catégorie n’est encore présente dans l’espace."
              />
            }
          >
            {(works) => (
              <WorkRow>
                <HeldWorks works={works} />
              </WorkRow>
            )}
          </QueryView>
        </section>

        {(trends.isLoading || Boolean(trends.data?.length)) && (
          <section className="grid grid-cols-1 gap-3">
            <SectionHeader titre="Tendances de votre médiathèque" infos="" />
            <WorkRow>{trends.data ? <HeldWorks works={trends.data} /> : <WorksSkeleton />}</WorkRow>
          </section>
        )}

        <section className="grid grid-cols-1 gap-3">
          <SectionHeader titre="Explorer la médiathèque" infos="" />
          <div className="flex flex-wrap gap-2">
            {classifications.map(({ href, label }) => (
              <WorkspaceLink key={href} href={href} className="btn-blanc">
                {label}
              </WorkspaceLink>
            ))}
          </div>
        </section>

        <section className="grid grid-cols-1 gap-3">
          <SectionHeader titre="Gérer la médiathèque" infos="" />
          <CardAccueilGrid>
            {management.map(({ href, eyebrow, title, text, action }) => (
              <CardAccueil
                key={href}
                eyebrow={eyebrow}
                title={title}
                fields={[{ label: "Au quotidien", value: text, fullWidth: true }]}
                primaryAction={{ label: action, onClick: () => router.push(href) }}
                onOpen={() => router.push(href)}
              />
            ))}
          </CardAccueilGrid>
        </section>
      </div>
    </PageHeader>
  );
};

export default MediathequeHomePage;
