/*
 * Runs a user search for the text it is given and offers a contact request for each person found.
 * The query is keyed by the text, and a separate mutation sends the request and reports its
 * outcome as a toast. The mutation's last argument tells which row is being sent.
 */
import { keepPreviousData, useMutation, useQuery } from "@tanstack/react-query";
import { SearchX, UserPlus } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { showToast } from "@/ui/toasts/showToast";
import { messagesApi } from "../api/messagesApi";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { PersonList } from "./PersonList";
import { PersonRow } from "./PersonRow";

const mostResults = 20;

/**
 * Throws when the reply names somebody else, which sends the mutation to onError rather than to
 * the success toast.
 */
const askForContact = async (cibleUtilisateurId: number) => {
  const request = await messagesApi.createMessageContactRequest({ cibleUtilisateurId, message: null });
  if (request.cibleUtilisateurId !== cibleUtilisateurId)
    throw new Error("La demande créée ne correspond pas au contact sélectionné.");
};

/**
 * The text is used as it comes, with no trimming or delay here; that is left to the caller.
 */
export const ContactSearchResults = ({ search }: { search: string }) => {
  // Each new text is a new key, which starts without data. keepPreviousData leaves the former
  // people in view until the new answer comes, and retry false reports a failure at the first
  // attempt.
  const found = useQuery({
    queryKey: ["messages", "contactSearch", search],
    queryFn: () => messagesApi.searchMessageContacts(search, mostResults),
    placeholderData: keepPreviousData,
    retry: false,
  });
  // The variables keep the last id even after the mutation has ended, so the row's label tests
  // isAsking as well.
  const {
    mutate: ask,
    isPending: isAsking,
    variables: askedId,
  } = useMutation({
    mutationFn: askForContact,
    onSuccess: () => showToast("success", "Demande envoyée"),
    onError: (error) => showToast("error", messagesClientErrorText(error)),
  });

  return (
    <PersonList
      query={found}
      loadingLabel="Recherche de contacts"
      errorTitle="La recherche n’a pas abouti"
      empty={{ icon: SearchX, titre: "Aucun résultat", text: "Aucun contact ne correspond à votre recherche." }}
    >
      {({ utilisateurId, nom, verified, sousDomaine }) => (
        <PersonRow
          key={utilisateurId}
          avatar={<AvatarWithStatus utilisateurId={utilisateurId} name={nom} size={50} showStatus />}
          name={nom}
          verified={verified}
          actions={
            <Button icon={UserPlus} disabled={isAsking} onClick={() => ask(utilisateurId)}>
              {isAsking && utilisateurId === askedId ? "Envoi…" : "Ajouter"}
            </Button>
          }
        >
          {sousDomaine !== null && <span className="truncate text-muted">@{sousDomaine}</span>}
        </PersonRow>
      )}
    </PersonList>
  );
};
