/*
 * Shows the categories of one classification as a grid of links, each with a logo or a name and a
 * number of works. The address decides the classification through `useClassification`, which gives
 * both the kind to request and the texts of the header. `QueryView` deals with waiting, failure
 * and an empty list, and each entry received becomes an `EntryCard` that leads to its works.
 */
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { CatalogueImage } from "../catalogue/CatalogueImage";
import { catalogueApi } from "../mediathequesApi";
import type { ClassificationEntry } from "../records/catalogue";
import { useClassification } from "./useClassification";

const ClassificationIndexPage = () => {
  const { kind, index } = useClassification();
  // `kind` is part of the key, so the classifications are cached apart although they share this
  // page. An answer stays fresh for five minutes.
  const entries = useEspaceQuery(["mediatheques", "classifications", kind], () => catalogueApi.classifications(kind), {
    staleTime: 5 * 60_000,
  });
  // Each link encodes the entry's key, since a slash in a name would otherwise add a segment to
  // the path.
  return (
    <PageHeader {...index}>
      <QueryView
        query={entries}
        loading="Chargement des catégories"
        errorTitle="Catégories indisponibles"
        failure={() => "Impossible de charger les catégories de cet espace."}
        empty={
          <EmptyState
            titre="Aucune catégorie"
            text="Les catégories apparaissent lorsque les œuvres de l’espace sont enrichies."
          />
        }
      >
        {(list) => (
          <div className="grid grid-cols-[repeat(auto-fill,minmax(min(200px,calc(50%-6px)),1fr))] gap-3">
            {list.map((entry) => (
              <EntryCard
                key={entry.key}
                entry={entry}
                href={`/espace/mediatheques/${kind}/${encodeURIComponent(entry.key)}`}
              />
            ))}
          </div>
        )}
      </QueryView>
    </PageHeader>
  );
};

const EntryCard = ({ entry: { label, logoUrl, count }, href }: { entry: ClassificationEntry; href: string }) => {
  // Once the logo fails, the label takes its place, as for an entry without a logo. Each card
  // keeps its own state, so one broken logo leaves the others in sight.
  const [hasLogoFailed, setLogoFailed] = useState(false);
  return (
    <WorkspaceLink
      href={href}
      className="flex min-h-20 flex-col justify-center gap-1 rounded-card border border-line bg-surface p-3 transition-transform hover:-translate-y-0.5"
    >
      {logoUrl && !hasLogoFailed ? (
        <CatalogueImage
          src={logoUrl}
          source="tmdb"
          alt={label}
          width={185}
          height={85}
          unoptimized
          className="max-w-full object-contain"
          onError={() => setLogoFailed(true)}
        />
      ) : (
        <h2 className="wrap-anywhere font-semibold">{label}</h2>
      )}
      <span className="text-muted text-sm">
        {formatNumber(count)} œuvre{count > 1 && "s"}
      </span>
    </WorkspaceLink>
  );
};

export default ClassificationIndexPage;
