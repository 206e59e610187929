/*
 * Loads the contacts, follows the presence of their ids, and pairs each contact with its entry in
 * the presence map for AmiRow. The link to the contact requests page appears once the loaded list
 * is known to be empty.
 */
import { Users } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { messagesApi } from "../api/messagesApi";
import { AmiRow } from "./AmiRow";
import { PersonList } from "./PersonList";
import { useContactsQuery } from "./useContactsQuery";

/** The people who have agreed to talk with the person. */
export const AmisList = () => {
  // The name becomes the second part of the query key, ["messages", "contacts"]. The hook loads
  // again on a socket connect and on "contact:changed".
  const contacts = useContactsQuery("contacts", messagesApi.listContacts);
  // Until the contacts arrive there are no ids, so the hook gets an empty list.
  const presenceMap = useFollowedPresence(contacts.data?.map(({ utilisateurId }) => utilisateurId) ?? []);
  return (
    <>
      <PersonList
        query={contacts}
        loadingLabel="Chargement des contacts"
        errorTitle="Vos contacts n’ont pas pu être chargés"
        empty={{ icon: Users, titre: "Aucun contact", text: "Ajoutez des contacts pour demarrer une conversation." }}
      >
        {(contact) => (
          <AmiRow key={contact.utilisateurId} contact={contact} presence={presenceMap[contact.utilisateurId]} />
        )}
      </PersonList>
      {contacts.data?.length === 0 && (
        <WorkspaceLink href="/espace/messages/demandes-contacts" className="btn-principal mx-auto flex w-fit">
          Trouver des contacts
        </WorkspaceLink>
      )}
    </>
  );
};
