/*
 * Lists the spaces found by a search, each as a link to its page, with its name and modules.
 * SearchResults receives the query and the texts for its loading, failed and empty states.
 */
import { Link } from "@/core/navigation/Link";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { communicationsApi } from "../api/communicationsApi";
import { SearchResults } from "./SearchResults";
import { useCommunicationsQuery } from "./useCommunicationsQuery";

/**
 * The query hook is called within the props but without a condition, so it runs at each render as
 * hooks must. Module names are joined by a dot.
 */
export const EspaceResults = ({ search }: { search: string }) => (
  <SearchResults
    titre="Espaces"
    query={useCommunicationsQuery("personal", ["communications", "search", "espaces", search], () =>
      communicationsApi.spaces(search),
    )}
    loading="Recherche des espaces…"
    failure="Recherche des espaces indisponible."
    empty="Aucun espace trouvé."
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
