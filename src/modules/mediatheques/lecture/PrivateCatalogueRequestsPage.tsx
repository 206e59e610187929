/*
 * Lists the requests a reader has sent to the library and offers under each one what its status
 * allows. One live query feeds the cards. A card shows its summary, then the library's contact
 * while `nextRequestStatus` has an entry for the status, an invitation to give feedback once
 * delivered, and a cancel button while the status is still "received". The contact and the
 * invitation read the library from the shared reader context rather than from the request.
 */
import { Inbox, Star } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { wordOf } from "@/core/values/words";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { catalogueDetailPath } from "../catalogueRoutes";
import { mediathequeReaderClient } from "../mediathequeReaderClient";
import { referenceKey } from "../records/catalogue";
import { type MediathequeRequest, nextRequestStatus, requestStatusWords } from "../records/requests";
import { PrivateCatalogue } from "./PrivateCatalogue";
import { useReaderContext } from "./useReaderContext";

const PrivateCatalogueRequestsPage = () => {
  const requests = useLiveQuery(["mediatheques", "lecture", "demandes"], mediathequeReaderClient.requests, {
    refreshOn: ["mediathequeRequestChanged", "mediathequeCatalogueChanged"],
  });
  // The invalidated key is the beginning that the reader queries of this folder share, including
  // the list's own key above. There is one action for the whole list, so while one cancellation is
  // pending, the buttons of all cards are disabled.
  const cancel = useAction(({ id }: MediathequeRequest) => mediathequeReaderClient.cancel(id), {
    success: "Demande annulée.",
    failure: "L’action n’a pas abouti.",
    invalidates: [["mediatheques", "lecture"]],
  });
  return (
    <PrivateCatalogue infos="Suivez vos demandes de contenus.">
      <QueryView
        query={requests}
        loading="Chargement de la médiathèque privée"
        failure="La médiathèque n’est pas accessible."
        empty={
          <EmptyState icon={Inbox} titre="Aucune demande" text="Retrouvez ici le suivi de vos demandes de contenus." />
        }
      >
        {(rows) => (
          <ul className="grid gap-3">
            {rows.map((request) => (
              <li key={request.id} className="card grid gap-2">
                <RequestSummary request={request} />
                {nextRequestStatus[request.status] && <LibraryContact />}
                {request.status === "delivered" && <FeedbackInvitation request={request} />}
                {request.status === "received" && (
                  <Button
                    className="justify-self-start"
                    disabled={cancel.isPending}
                    onClick={() => cancel.run(request)}
                  >
                    Annuler la demande
                  </Button>
                )}
              </li>
            ))}
          </ul>
        )}
      </QueryView>
    </PrivateCatalogue>
  );
};

/**
 * The raw `createdAt` goes into `dateTime` for machines, the formatted one is for people.
 */
const RequestSummary = ({ request: { status, items, createdAt } }: { request: MediathequeRequest }) => (
  <div>
    <h2 className="font-semibold text-lg">{wordOf(requestStatusWords, status)}</h2>
    <p className="wrap-anywhere">{items.map(({ titrePrincipal }) => titrePrincipal).join(", ")}</p>
    <time dateTime={createdAt} className="text-muted text-sm">
      {formatDate(createdAt)}
    </time>
  </div>
);

/** Leads to the library's address and telephone. */
const LibraryContact = () => {
  // The library is undefined until the context has loaded, and the paragraph stays out until then,
  // since both its link and its name need it.
  const { data: library } = useReaderContext();
  return (
    library && (
      <p>
        Prix et retrait : voyez avec{" "}
        <CrossHostLink href={`/comptes/espaces/${library.espaceId}`} className="font-semibold text-accent underline">
          {library.nom}
        </CrossHostLink>
      </p>
    )
  );
};

/** The works' own pages, on which they are rated, open for members of the library's workspace only. */
const useIsMember = () => {
  // Both conditions must hold in the same entry: with library 7, an entry for 7 that is "active"
  // gives true, while an entry for 7 with another status, or an active one for 8, gives false.
  // Until the library is known the answer is false too, so the text for non-members shows first.
  const { data: library } = useReaderContext();
  const { espaces } = useEspaceActive();
  return espaces.some(({ espaceId, memberStatus }) => espaceId === library?.espaceId && memberStatus === "active");
};

/**
 * The hook is the test of the conditional, so it runs at every render, as React requires. Members
 * get one link for each delivered work, others only the way through the assistant.
 */
const FeedbackInvitation = ({ request: { items } }: { request: MediathequeRequest }) =>
  useIsMember() ? (
    <>
      <p>Votre demande est livrée. Donnez votre note et votre avis sur les œuvres reçues :</p>
      <div className="flex flex-wrap gap-2">
        {items.map((work) => (
          <WorkspaceLink key={referenceKey(work)} href={catalogueDetailPath(work)} className="btn-blanc">
            <Star size={18} strokeWidth={1.75} aria-hidden />
            Donner mon avis sur {work.titrePrincipal}
          </WorkspaceLink>
        ))}
      </div>
      <p className="text-muted text-sm">Vous pouvez aussi {writeToAssistant}</p>
    </>
  ) : (
    <p>Votre demande est livrée. Pour donner votre note et votre avis, vous pouvez {writeToAssistant}</p>
  );

/**
 * Completes a sentence in both branches above, hence the small first letter and the final full
 * stop. It may stand below the component because it is read at rendering, when the module has been
 * evaluated.
 */
const writeToAssistant =
  "écrire « NOTE 4 » ou « AVIS : votre commentaire » à l’assistant de la médiathèque, dans Messages Brevantil ou Messenger.";

export default PrivateCatalogueRequestsPage;
