import { Users } from "lucide-react";
import { ErrorPage } from "@/routing/status/ErrorPage";
import { EmptyState } from "@/ui/EmptyState";
import { LoadingBubble } from "@/ui/LoadingBubble";
import { messagesApi } from "../api/messagesApi";
import { useFollowedPresence } from "../chat/useFollowedPresence";
import { AmiRow } from "./AmiRow";
import { useContactsQuery } from "./useContactsQuery";

/** The people who have agreed to talk with the person. */
export const AmisList = () => {
  const { data: contacts = [], isPending, error, refetch } = useContactsQuery("contacts", messagesApi.listContacts);
  const presenceMap = useFollowedPresence(contacts.map(({ utilisateurId }) => utilisateurId));

  if (isPending) return <LoadingBubble label="Chargement des contacts" />;
  if (error)
    return <ErrorPage mode="banner" title="Vos contacts n’ont pas pu être chargés" error={error} onRetry={refetch} />;
  if (contacts.length === 0)
    return (
      <EmptyState icon={Users} titre="Aucun contact" text="Ajoutez des contacts pour demarrer une conversation." />
    );
  return (
    <ul className="card divide-y divide-line py-0">
      {contacts.map((contact) => (
        <AmiRow key={contact.utilisateurId} contact={contact} presence={presenceMap[contact.utilisateurId]} />
      ))}
    </ul>
  );
};
