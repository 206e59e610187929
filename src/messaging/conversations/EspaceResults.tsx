import { useQuery } from "@tanstack/react-query";
import { Link } from "@/core/navigation/Link";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { communicationsApi } from "../api/communicationsApi";
import { SearchResults } from "./SearchResults";

export const EspaceResults = ({ search }: { search: string }) => (
  <SearchResults
    titre="Espaces"
    query={useQuery({
      queryKey: ["communications", "search", "espaces", search],
      queryFn: () => communicationsApi.spaces(search),
      retry: false,
    })}
    loadingText="Recherche des espaces…"
    failureText="Recherche des espaces indisponible."
    emptyText="Aucun espace trouvé."
  >
    {({ espaceId, nom, verified, modules }) => (
      <li key={espaceId}>
        <Link
          href={`/comptes/espaces/${espaceId}`}
          className="-mx-2 flex flex-col rounded-control px-2 py-2 hover:bg-accent-soft"
        >
          <VerifiedIdentityName name={nom} verified={verified} identityType="espace" nameClassName="font-semibold" />
          <span className="text-muted text-sm">{modules.map((module) => module.nom).join(" · ")}</span>
        </Link>
      </li>
    )}
  </SearchResults>
);
