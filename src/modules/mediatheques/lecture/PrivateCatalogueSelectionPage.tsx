/*
 * Shows the works a reader has selected and sends them to the library as one request. The live
 * query supplies the works, each row can take its work out, and the button below confirms the
 * whole list. Submitting sends an idempotency key and no works, so the list on screen serves only
 * to obtain that key. Both actions invalidate the reader queries, which brings the page back in
 * step with the selection.
 */
import { Clapperboard, Send, X } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { wordOf } from "@/core/values/words";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { readerWorkPath } from "../catalogueRoutes";
import { createRequestIds } from "../createRequestIds";
import { mediathequeReaderClient } from "../mediathequeReaderClient";
import { StartAssistantConversation } from "../messenger/StartAssistantConversation";
import { type CatalogueReference, groupeWords, referenceKey } from "../records/catalogue";
import type { ReaderSelection } from "../records/requests";
import { PrivateCatalogue } from "./PrivateCatalogue";
import { useReaderContext } from "./useReaderContext";

/**
 * Spread into both actions, which add their own success message. The key is the beginning of the
 * selection's key and of the request list's.
 */
const actionOptions = { failure: "L’action n’a pas abouti.", invalidates: [["mediatheques", "lecture"]] };

/** What the reader is about to ask the library for. */
const PrivateCatalogueSelectionPage = () => {
  // Unwraps `items`, so that the query's data is the list itself, which the view hands to its
  // render function.
  const selection = useLiveQuery(
    ["mediatheques", "lecture", "selection"],
    async () => (await mediathequeReaderClient.selection()).items,
    { refreshOn: ["mediathequeSelectionChanged", "mediathequeCatalogueChanged"] },
  );
  // Picks the two identifying fields out of the work, so that its title and other details aren't
  // sent along. `false` stands for taking out, `true` would add.
  const remove = useAction(
    ({ entityType, entityId }: CatalogueReference) =>
      mediathequeReaderClient.changeSelection({ entityType, entityId }, false),
    { ...actionOptions, success: "Contenu retiré." },
  );
  // The function is passed, not called, so React runs it once when the page mounts and `idFor` and
  // `forget` work on the same object at every render.
  const [requestIds] = useState(createRequestIds);
  // The key is asked for with the reference keys of the works on screen. `forget` runs after a
  // success only, so a new attempt after a failure asks an object that hasn't been told to forget.
  const submit = useAction(
    (items: ReaderSelection["items"]) => mediathequeReaderClient.submit(requestIds.idFor(items.map(referenceKey))),
    { ...actionOptions, success: "Votre demande de contenus a été transmise.", onSuccess: requestIds.forget },
  );
  // Each action blocks the other. As the submission carries no list of works, a removal running
  // beside it could change what is being asked for.
  const isBusy = remove.isPending || submit.isPending;

  return (
    <PrivateCatalogue infos="Retrouvez les contenus de votre sélection.">
      <QueryView
        query={selection}
        loading="Chargement de la médiathèque privée"
        failure="La médiathèque n’est pas accessible."
        empty={
          <EmptyState
            icon={Clapperboard}
            titre="Votre sélection est vide"
            text="Les contenus proposés proviennent de la médiathèque de ce cyber."
            action={
              <WorkspaceLink href="/espace/mediatheques/catalogue-prive/demandes" className="btn-blanc">
                Suivre mes demandes
              </WorkspaceLink>
            }
          />
        }
      >
        {(items) => (
          <>
            <ul className="grid gap-2">
              {items.map((work) => (
                <SelectedWork key={referenceKey(work)} work={work} isBusy={isBusy} onRemove={() => remove.run(work)} />
              ))}
            </ul>
            <Button
              look="main"
              icon={Send}
              className="justify-self-start max-sm:w-full"
              busy={submit.isPending}
              disabled={isBusy}
              onClick={() => submit.run(items)}
            >
              Confirmer ma demande de contenus
            </Button>
          </>
        )}
      </QueryView>
    </PrivateCatalogue>
  );
};

type SelectedWorkProps = { work: ReaderSelection["items"][number]; isBusy: boolean; onRemove: () => void };

const SelectedWork = ({ work, isBusy, onRemove }: SelectedWorkProps) => {
  const { data: library } = useReaderContext();
  // The line under the title joins year and group after dropping empty values: 1999 and a group
  // word W give "1999 · W", while a null year gives just "W", without a leading dot.
  const { entityType, entityId, titrePrincipal, anneeSortie, groupe } = work;
  return (
    <li className="card flex flex-wrap items-center gap-1 py-3 sm:gap-3">
      <div className="min-w-0 flex-1 basis-32">
        <WorkspaceLink href={readerWorkPath(work)} className="wrap-anywhere font-semibold hover:underline">
          {titrePrincipal}
        </WorkspaceLink>
        <p className="text-muted text-sm">{[anneeSortie, wordOf(groupeWords, groupe)].filter(Boolean).join(" · ")}</p>
      </div>
      {library && (
        <StartAssistantConversation
          espaceId={library.espaceId}
          reference={{ entityType, entityId }}
          labelClassName="sr-only"
        />
      )}
      <Button look="quiet" icon={X} disabled={isBusy} aria-label={`Retirer ${titrePrincipal}`} onClick={onRemove}>
        Retirer
      </Button>
    </li>
  );
};

export default PrivateCatalogueSelectionPage;
