import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useWorkspaceParams, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { useAuth } from "@/core/session/contextAuthentification";
import { publicEspacesApi } from "@/messaging/api/publicEspacesApi";
import { askedOnce } from "@/ui/data/askedOnce";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { espaceHostname } from "@/workspace/administration/espaceHostname";
import { EspaceProfileSection } from "@/workspace/widgets/EspaceProfileSection";
import { MediathequeAccess } from "./MediathequeAccess";

const readEspaceId = (id: string | undefined) => {
  const espaceId = Number(id);
  if (!Number.isSafeInteger(espaceId) || espaceId < 1) throw new Error("Espace invalide.");
  return espaceId;
};

/** What everybody may know of a workspace, and how to become a reader of its media library. */
const PublicEspaceProfilePage = () => {
  const espaceId = readEspaceId(useWorkspaceParams().id);
  const isFromMediatheques = useWorkspaceSearchParams().get("from") === "mediatheques";
  return (
    <PageHeader
      titre="Profil de l’espace"
      infos="Consultez les informations publiques et les services proposés par cet espace."
      backHref={isFromMediatheques ? "/comptes/mediatheques" : "/comptes/espaces"}
    >
      <PublicEspaceProfile espaceId={espaceId} />
    </PageHeader>
  );
};

const PublicEspaceProfile = ({ espaceId }: { espaceId: number }) => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  const { utilisateur } = useAuth();
  const {
    data: espace,
    error,
    refetch,
  } = useQuery({
    queryKey: ["publicEspace", espaceId, utilisateur?.utilisateurId],
    queryFn: () => publicEspacesApi.profile(espaceId),
    ...askedOnce,
  });
  const reload = () => queryClient.invalidateQueries({ queryKey: ["publicEspace", espaceId] });
  useSocketEvent(socket, "mediathequeReaderChanged", reload);
  useSocketEvent(socket, "connect", reload);

  if (!espace && error) return <ErrorPage mode="banner" title="Espace indisponible" error={error} onRetry={refetch} />;
  if (!espace) return <LoadingBubble label="Chargement de l’espace" />;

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
