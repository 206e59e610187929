import { ChevronRight, Library } from "lucide-react";
import { tenantUrl } from "@/core/navigation/hosts/tenantDomain";
import { QueryView } from "@/ui/data/QueryView";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { readerCatalogueBasePath } from "../catalogueRoutes";
import { mediathequeDirectoryApi, type OwnMediatheque } from "./mediathequeDirectoryApi";

export const OwnMediatheques = () => (
  <section className="flex flex-col gap-4">
    <SectionHeader
      titre="Mes médiathèques"
      infos="Consultez les catalogues privés des espaces auxquels vous êtes associé."
    />
    <QueryView
      query={useLiveQuery(["mediatheques", "lues"], mediathequeDirectoryApi.libraries, {
        refreshOn: ["mediathequeReaderChanged"],
      })}
      loading="Chargement de vos médiathèques"
      skeleton={<ListSkeleton rows={1} />}
      failure="Vos médiathèques sont inaccessibles."
      empty={
        <EmptyState
          icon={Library}
          titre="Aucune médiathèque associée"
          text="Recherchez une médiathèque ci-dessus pour la rejoindre."
        />
      }
    >
      {(libraries) => (
        <ul className="grid gap-2 sm:grid-cols-2 sm:gap-4">
          {libraries.map((library) => (
            <li key={library.espaceId}>
              <MediathequeLink library={library} />
            </li>
          ))}
        </ul>
      )}
    </QueryView>
  </section>
);

const MediathequeLink = ({ library: { nom, sousDomaine, logoUrl } }: { library: OwnMediatheque }) => (
  <a
    href={tenantUrl(sousDomaine, readerCatalogueBasePath)}
    className="card flex items-center gap-3 font-semibold transition-transform hover:-translate-y-0.5"
  >
    <AvatarWithStatus photoProfil={logoUrl} name={nom} size={44} shape="rounded" />
    <span className="wrap-anywhere min-w-0 flex-1">{nom}</span>
    <ChevronRight size={20} strokeWidth={1.75} aria-hidden className="text-muted" />
  </a>
);
