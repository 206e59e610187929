/*
 * Sends an episode's old address on to its catalogue page, and shows an empty state when the route
 * gives no usable id.
 */
import { Clapperboard } from "lucide-react";
import { redirect } from "@/core/navigation/routes/routeErrors";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { catalogueDetailPath } from "../catalogueRoutes";

/** The episodes' former address. */
const EpisodeRedirectPage = () => {
  const entityId = useRouteId();
  // Nothing is returned here, so redirect has to interrupt the render; otherwise the empty state
  // would be drawn for a valid episode too.
  if (entityId) redirect(catalogueDetailPath({ entityType: "episode", entityId }));
  return (
    <PageHeader titre="Épisode">
      <EmptyState icon={Clapperboard} titre="Épisode introuvable" text="L’identifiant de l’épisode est invalide." />
    </PageHeader>
  );
};

export default EpisodeRedirectPage;
