/*
 * Turns the route's groupe and id into a work reference, then shows that work, a skeleton while it
 * loads, or an empty state. Details and similar works are separate queries under the same refresh
 * rules. Only the details decide what the page shows: similar works that are late or fail just
 * leave their list empty.
 */
import { Clapperboard } from "lucide-react";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { LiveQueryOptions } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { catalogueApi } from "../mediathequesApi";
import { concernsWork } from "./concernsWork";
import { parseWorkReference } from "./parseWorkReference";
import { WorkDetails } from "./WorkDetails";
import { WorkSkeleton } from "./WorkSkeleton";

const CatalogueWorkDetailPage = () => {
  const { groupe, id } = useWorkspaceParams();
  // When this is falsy, both queries receive it in place of a fetch function, so catalogueApi is
  // never called without a reference.
  const reference = parseWorkReference(groupe, id);
  const live: LiveQueryOptions = {
    refreshOn: ["connect", "mediathequeCatalogueChanged"],
    refreshIf: concernsWork(reference),
  };
  const details = useEspaceQuery(
    ["mediatheques", "details", reference],
    reference && (() => catalogueApi.details(reference)),
    live,
  );
  // Adds a staleTime of 60 000 to the shared rules; the details query has none of its own.
  const similar = useEspaceQuery(
    ["mediatheques", "similaires", reference],
    reference && (() => catalogueApi.similar(reference)),
    { ...live, staleTime: 60_000 },
  );
  // Only a failure of the details is reported here; one of the similar works stays silent.
  useToastFeedback({ error: details.error && getErrorMessage(details.error, "La fiche est inaccessible.") });

  // Data is tested before the error, so a failed refresh that still has data keeps the work on
  // screen. The retry button needs an error: with an invalid reference there would be nothing to
  // fetch again.
  return (
    <PageHeader
      titre="Détails du catalogue"
      recordName={details.data?.content.titrePrincipal}
      infos="Parcourez les contenus et les informations de ce catalogue."
      className="@container"
    >
      {details.isLoading ? (
        <WorkSkeleton />
      ) : details.data ? (
        <WorkDetails details={details.data} similar={similar.data ?? []} />
      ) : (
        <EmptyState
          icon={Clapperboard}
          titre="Fiche indisponible"
          text="Ce contenu n’est pas accessible."
          action={details.error && <Button onClick={() => details.refetch()}>Réessayer</Button>}
        />
      )}
    </PageHeader>
  );
};

export default CatalogueWorkDetailPage;
