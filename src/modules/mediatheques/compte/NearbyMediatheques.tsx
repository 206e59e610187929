/*
 * Looks for libraries around the person, but only once they press the button. That runs
 * `readPosition`, whose success stores the position; the position then enables the query, and its
 * rows go to the table with their distances.
 */
import { LocateFixed, MapPinOff } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { type JoinMediatheque, MediathequeTable } from "./MediathequeTable";
import { mediathequeDirectoryApi, type Position } from "./mediathequeDirectoryApi";
import { readPosition } from "./readPosition";

/**
 * The section's text states this distance too, so the two must change together.
 */
const radiusKm = 25;

export const NearbyMediatheques = ({ join }: { join: JoinMediatheque }) => {
  // Null until a first reading succeeds. A later reading that fails leaves the last position in
  // place.
  const [position, setPosition] = useState<Position | null>(null);
  const locate = useAction(readPosition, {
    onSuccess: setPosition,
    // The same place is searched again.
    invalidates: [["mediatheques", "proches"]],
  });
  // The fetcher is null while no position is known, which holds the query back. Keys are compared
  // by content, so the same coordinates read again give the same key and start no new search by
  // themselves.
  const nearby = useLiveQuery(
    ["mediatheques", "proches", position],
    position && (() => mediathequeDirectoryApi.nearby(position, radiusKm)),
    { refreshOn: ["mediathequeReaderChanged"] },
  );
  // Joins the two waits, for the position and then for the first answer, so that the button and
  // the skeleton show one search without a gap.
  const isSearching = locate.isPending || nearby.isLoading;

  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Espaces à proximité"
        infos="Localisez les médiathèques situées à moins de 25 km, sans service de cartographie externe."
        action={
          <Button icon={LocateFixed} busy={isSearching} onClick={() => locate.run()}>
            Trouver des espaces à proximité
          </Button>
        }
      />
      <QueryView
        query={{ ...nearby, isLoading: isSearching }}
        loading="Recherche des médiathèques proches"
        skeleton={<ListSkeleton rows={2} />}
        failure="La recherche des espaces proches a échoué."
        empty={
          <EmptyState
            icon={MapPinOff}
            titre="Aucune médiathèque à proximité"
            text="Essayez la recherche par nom pour retrouver un espace."
          />
        }
      >
        {(rows) => <MediathequeTable rows={rows} showsDistance join={join} />}
      </QueryView>
    </section>
  );
};
