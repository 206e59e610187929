import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { catalogueDetailPath } from "../catalogueRoutes";
import { libraryApi } from "../mediathequesApi";
import { referenceKey } from "../records/catalogue";

/** The works to buy next. They are an extra: without them, the page says nothing. */
export const AcquisitionSuggestions = () => {
  const { data: works = [], isError } = useEspaceQuery(
    ["mediatheques", "acquisitions"],
    libraryApi.acquisitionSuggestions,
    { refreshOn: ["mediathequeRequestChanged", "connect"] },
  );
  if (isError || works.length === 0) return null;
  return (
    <section className="grid gap-3">
      <SectionHeader
        titre="Suggestions d’acquisition"
        infos="Œuvres absentes de votre inventaire, classées selon les demandes d’acquisition des 30 derniers jours."
      />
      <ul className="flex gap-2 max-sm:overflow-x-auto sm:flex-wrap">
        {works.map((work) => (
          <li key={referenceKey(work)} className="shrink-0">
            <WorkspaceLink href={catalogueDetailPath(work)} className="btn-blanc">
              {work.titrePrincipal}
            </WorkspaceLink>
          </li>
        ))}
      </ul>
    </section>
  );
};
