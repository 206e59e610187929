import { keepPreviousData, useMutation, useQuery } from "@tanstack/react-query";
import { SearchX, UserPlus } from "lucide-react";
import { ErrorPage } from "@/routing/status/ErrorPage";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { LoadingBubble } from "@/ui/LoadingBubble";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { showToast } from "@/ui/toasts/showToast";
import { messagesApi } from "../api/messagesApi";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { PersonRow } from "./PersonRow";

const mostResults = 20;

const askForContact = async (cibleUtilisateurId: number) => {
  const request = await messagesApi.createMessageContactRequest({ cibleUtilisateurId, message: null });
  if (request.cibleUtilisateurId !== cibleUtilisateurId)
    throw new Error("La demande créée ne correspond pas au contact sélectionné.");
};

export const ContactSearchResults = ({ search }: { search: string }) => {
  const {
    data: people = [],
    isFetching,
    error,
    refetch,
  } = useQuery({
    queryKey: ["messages", "contactSearch", search],
    queryFn: () => messagesApi.searchMessageContacts(search, mostResults),
    placeholderData: keepPreviousData,
    retry: false,
  });
  const {
    mutate: ask,
    isPending: isAsking,
    variables: askedId,
  } = useMutation({
    mutationFn: askForContact,
    onSuccess: () => showToast("success", "Demande envoyée"),
    onError: (failure) => showToast("error", messagesClientErrorText(failure)),
  });

  return (
    <>
      {isFetching && <LoadingBubble label="Recherche de contacts" />}
      {error && !isFetching && (
        <ErrorPage mode="banner" title="La recherche n’a pas abouti" error={error} onRetry={refetch} />
      )}
      {people.length > 0 && (
        <ul className="card divide-y divide-line py-0">
          {people.map(({ utilisateurId, nom, verified, sousDomaine }) => (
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
          ))}
        </ul>
      )}
      {people.length === 0 && !isFetching && !error && (
        <EmptyState icon={SearchX} titre="Aucun résultat" text="Aucun contact ne correspond à votre recherche." />
      )}
    </>
  );
};
