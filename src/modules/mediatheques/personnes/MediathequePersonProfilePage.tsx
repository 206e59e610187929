/*
 * Loads one person by the id in the address and shows the photo, biography, recent works and full
 * history. A missing id and a "not found" answer end in the same empty state, while other failures
 * are left to `QueryView`. `Profile` then uses the credits twice: reduced to one per work for the
 * count and the row of posters, and untouched for the history, where each role matters.
 */
import { UserRound } from "lucide-react";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { isNotFound } from "@/core/records/apiErrors";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { WorkRow } from "../catalogue/WorkGrid";
import { catalogueApi } from "../mediathequesApi";
import { referenceKey } from "../records/catalogue";
import type { MediathequePerson } from "../records/people";
import { CreditCard } from "./CreditCard";
import { CreditHistory } from "./CreditHistory";
import { PersonPhoto } from "./PersonPhoto";

/** The same page for an actor and for a creator, under two addresses and two titles. */
const MediathequePersonProfilePage = () => {
  // Only the title depends on this; the query and its key are the same under both addresses, so
  // they share one cached profile.
  const isCreator = useWorkspacePathname().startsWith("/espace/mediatheques/createurs/");
  const titre = isCreator ? "Profil du créateur" : "Profil de l’artiste";
  const id = useRouteId();
  // Without an id there is nothing to ask for, so null takes the place of the request. An answer
  // counts as fresh for five minutes.
  const profile = useEspaceQuery(["mediatheques", "person", id], id === null ? null : () => catalogueApi.person(id), {
    staleTime: 5 * 60_000,
  });
  // The null id is tested separately because no request means no error to recognise.
  const isMissing = id === null || isNotFound(profile.error);
  const infos = isMissing
    ? "Le profil n’est pas disponible dans le catalogue de cet espace."
    : "Consultez les œuvres et l’historique des participations de cette personne.";
  return (
    <PageHeader titre={titre} recordName={profile.data?.nom} infos={infos}>
      {isMissing ? (
        <EmptyState
          icon={UserRound}
          titre="Personne introuvable"
          text="Ce profil n’est pas présent dans le catalogue de cet espace."
        />
      ) : (
        <QueryView query={profile} loading="Chargement du profil" errorTitle="Chargement du profil impossible">
          {(person) => <Profile person={person} />}
        </QueryView>
      )}
    </PageHeader>
  );
};

/**
 * A Map keeps the place of a key's first entry but the value of its last. Credits for work A as
 * actor, work B, then A as director give two works, A first, holding the director credit. That is
 * harmless here because the cards show title, poster and year, not the role.
 */
const Profile = ({ person }: { person: MediathequePerson }) => {
  const { nom, dateNaissance, biographie, credits } = person;
  // Somebody who directs and plays has two credits for one work.
  const works = [...new Map(credits.map((credit) => [referenceKey(credit), credit])).values()];
  // The row takes the first ten works in the order of the credits received, so that order decides
  // which ones appear. The sections are laid out by container width: in a narrow one the biography
  // runs under the photo, in a wide one it sits in the second column.
  return (
    <div className="@container">
      {/* Beside the photo stands the name, and where there is room all the rest as well. */}
      <div className="grid grid-cols-[7rem_minmax(0,1fr)] grid-rows-[auto_1fr] gap-x-4 @2xl:grid-cols-[280px_minmax(0,1fr)] @2xl:grid-rows-[auto_auto_1fr] @2xl:gap-x-6">
        <PersonPhoto person={person} className="row-span-2 aspect-2/3 self-start rounded-card text-5xl" />
        <h2 className="wrap-anywhere font-semibold text-2xl">{nom}</h2>
        <section className="mt-2 @2xl:col-start-1 @2xl:row-start-3">
          <h3 className="font-semibold">Informations personnelles</h3>
          <p>Date de naissance : {dateNaissance || "Non renseignée"}</p>
          <p>Œuvres liées : {works.length}</p>
        </section>
        <div className="col-span-2 mt-4 grid min-w-0 content-start gap-6 @2xl:col-span-1 @2xl:col-start-2 @2xl:row-span-2 @2xl:row-start-2 @2xl:mt-2">
          <section>
            <h3 className="font-semibold">Biographie</h3>
            <p className="wrap-anywhere whitespace-pre-line">{biographie || "Non renseignée"}</p>
          </section>
          <section className="grid gap-3">
            <SectionHeader titre="10 dernières œuvres" infos="" />
            {works.length === 0 ? (
              <p className="text-muted">Aucune participation disponible.</p>
            ) : (
              <WorkRow>
                {works.slice(0, 10).map((work) => (
                  <CreditCard key={referenceKey(work)} credit={work}>
                    {work.anneeSortie ?? "Année inconnue"}
                  </CreditCard>
                ))}
              </WorkRow>
            )}
          </section>
          <CreditHistory credits={credits} />
        </div>
      </div>
    </div>
  );
};

export default MediathequePersonProfilePage;
