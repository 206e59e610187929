/*
 * Loads the public profile of the workspace named in the route and lays it out in sections.
 * QueryView hands the loaded espace to ProfileSections, which shows the identity and adds the
 * media library part if the workspace has that module. The query is also refreshed on reader
 * changes and on connect, so access given or withdrawn elsewhere can reach the open page.
 */
import { notFound } from "@/core/navigation/routes/routeErrors";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { publicEspacesApi } from "@/messaging/api/publicEspacesApi";
import type { PublicEspaceProfile } from "@/messaging/records/publicEspaces";
import { QueryView } from "@/ui/data/QueryView";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { espaceHostname } from "@/workspace/administration/espaceHostname";
import { EspaceProfileSection } from "@/workspace/widgets/EspaceProfileSection";
import { MediathequeAccess } from "./MediathequeAccess";

/** What everybody may know of a workspace, and how to become a reader of its media library. */
const PublicEspaceProfilePage = () => {
  // Only a null or undefined id leads to notFound; an id of 0 would go on to the query.
  const espaceId = useRouteId() ?? notFound();
  const { utilisateur } = useAuth();
  // The profile carries the person's own readerAccess, so the user's id is part of the key: after
  // a change of account, the former person's answer is not reused.
  const profile = useLiveQuery(
    ["publicEspace", espaceId, utilisateur?.utilisateurId],
    () => publicEspacesApi.profile(espaceId),
    { refreshOn: ["mediathequeReaderChanged", "connect"] },
  );
  const isFromMediatheques = useWorkspaceSearchParams().get("from") === "mediatheques";
  return (
    <PageHeader
      titre="Profil de l’espace"
      infos="Consultez les informations publiques et les services proposés par cet espace."
      backHref={isFromMediatheques ? "/comptes/mediatheques" : "/comptes/espaces"}
    >
      <QueryView query={profile} loading="Chargement de l’espace" failure="Espace introuvable.">
        {(espace) => <ProfileSections espace={espace} />}
      </QueryView>
    </PageHeader>
  );
};

const ProfileSections = ({ espace }: { espace: PublicEspaceProfile }) => {
  // Undefined when the workspace lacks the module, which leaves the whole section out. The
  // maintenance flag comes from this entry, not from the espace itself.
  const mediatheque = espace.modules.find(({ code }) => code === "mediatheques");
  return (
    <div className="flex flex-col gap-6">
      <section className="flex flex-col gap-4">
        <SectionHeader titre="Identité de l’espace" infos="Informations générales, coordonnées et identité visuelle." />
        <EspaceProfileSection
          espace={espace}
          hostname={espaceHostname(espace.sousDomaine)}
          adresse={espace.adresse}
          telephone={espace.telephone}
          devise={espace.devise}
        />
      </section>
      {mediatheque && <MediathequeAccess espace={espace} isInMaintenance={mediatheque.maintenance} />}
    </div>
  );
};

export default PublicEspaceProfilePage;
