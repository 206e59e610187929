/*
 * Searches for users as the person types and lets them send a contact request to each one found.
 * The typed text passes through a debounce before it reaches the search query. A second query
 * holds the requests already sent, and decides whether a row shows a button or the words that it
 * was sent. Sending a request invalidates that second query, which is how the row changes.
 */
import { SearchX, UserPlus } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useListState } from "@/ui/data/useListState";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { countResults, useAnnouncedResults } from "@/ui/feedback/useAnnouncedResults";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { messagesApi } from "../api/messagesApi";
import { messagesClientFailure } from "../api/messagesClientErrorText";
import { PersonList, PersonRow } from "./PersonList";

const maxResults = 20;
/**
 * Shared by the query and the action's invalidates; if the two differed, a row would keep its
 * button after sending.
 */
const sentKey = ["messages", "contactRequests", "sent"];

/**
 * The reply must name the person who was asked. The check runs after the call, so a mismatch is
 * reported as a failure but doesn't undo what the server did.
 */
const requestContact = async (cibleUtilisateurId: number) => {
  const request = await messagesApi.createMessageContactRequest({ cibleUtilisateurId, message: null });
  if (request.cibleUtilisateurId !== cibleUtilisateurId)
    throw new Error("La demande créée ne correspond pas au contact sélectionné.");
};

/** Finds users and sends them a contact request. */
export const ContactSearchPanel = () => {
  const { search, setSearch, debouncedSearch } = useListState({ debounceMs: 400 });
  // Both texts are tested. The live one drops the results at once: after "sol" is replaced by
  // blanks, trim gives an empty string although the debounced text may still be "sol". The
  // debounced one holds the first search back until typing has paused.
  const found = useLiveQuery(
    ["messages", "contactSearch", debouncedSearch],
    search.trim() && debouncedSearch ? () => messagesApi.searchMessageContacts(debouncedSearch, maxResults) : null,
  );
  // An empty or absent result gives null, so no count is passed on.
  useAnnouncedResults(found.data?.length ? countResults(found.data.length) : null);
  const sent = useLiveQuery(sentKey, () => messagesApi.listMessageContactRequests("out", "pending"), {
    refreshOn: ["contact:changed"],
  });
  // One action serves all the rows: isPending disables each button, while the id from keyOf lets
  // just the clicked row say "Envoi…".
  const add = useAction(requestContact, {
    keyOf: (id) => id,
    success: "Demande envoyée",
    failure: messagesClientFailure,
    invalidates: [sentKey],
  });

  return (
    <search aria-label="Recherche de contacts" className="flex flex-col gap-4">
      <SmartInput
        value={search}
        onSearchChange={setSearch}
        placeholder="Rechercher (email, nom, sous-domaine...)"
        maxLength={255}
      />
      <QueryView
        query={found}
        loading="Recherche de contacts"
        failure={messagesClientFailure}
        empty={
          <EmptyState icon={SearchX} titre="Aucun résultat" text="Aucun contact ne correspond à votre recherche." />
        }
      >
        {(people) => (
          <PersonList>
            {people.map(({ utilisateurId, nom, verified, sousDomaine }) => (
              <PersonRow
                key={utilisateurId}
                avatar={<AvatarWithStatus utilisateurId={utilisateurId} name={nom} size={50} showStatus />}
                name={nom}
                verified={verified}
                actions={
                  sent.data?.some(({ cibleUtilisateurId }) => cibleUtilisateurId === utilisateurId) ? (
                    <span className="text-muted">Demande envoyée</span>
                  ) : (
                    <Button icon={UserPlus} disabled={add.isPending} onClick={() => add.run(utilisateurId)}>
                      {add.isPendingFor(utilisateurId) ? "Envoi…" : "Ajouter"}
                    </Button>
                  )
                }
              >
                {sousDomaine !== null && <span className="truncate text-muted">@{sousDomaine}</span>}
              </PersonRow>
            ))}
          </PersonList>
        )}
      </QueryView>
    </search>
  );
};
