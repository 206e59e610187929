/*
 * Puts the contacts under a page header, from which a conversation can be started. The inner list
 * loads them as a live query, asks for the presence of the ids it received, and joins the two by
 * utilisateurId for each row. QueryView chooses between loading, failure, the empty state and the
 * rows.
 */
import { Users } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { messagesApi } from "../api/messagesApi";
import { messagesClientFailure } from "../api/messagesClientErrorText";
import { AmiRow } from "./AmiRow";
import { PersonList } from "./PersonList";

const AmisPage = () => (
  <PageHeader titre="Amis" infos="Retrouvez vos amis et démarrez une conversation.">
    <AmisList />
  </PageHeader>
);

const AmisList = () => {
  // The "contact:changed" event refreshes the list, so an accepted request can show up without a
  // page reload.
  const contacts = useLiveQuery(["messages", "contacts"], messagesApi.listContacts, { refreshOn: ["contact:changed"] });
  // Hooks must run at each render, so this one gets an empty list while there is no data.
  const presenceMap = useFollowedPresence(contacts.data?.map(({ utilisateurId }) => utilisateurId) ?? []);
  return (
    <QueryView query={contacts} loading="Chargement des contacts" failure={messagesClientFailure} empty={<NoContact />}>
      {(rows) => (
        <PersonList>
          {rows.map((contact) => (
            <AmiRow key={contact.utilisateurId} contact={contact} presence={presenceMap[contact.utilisateurId]} />
          ))}
        </PersonList>
      )}
    </QueryView>
  );
};

const NoContact = () => (
  <EmptyState
    icon={Users}
    titre="Aucun contact"
    text="Ajoutez des contacts pour démarrer une conversation."
    action={
      <WorkspaceLink href="/espace/messages/demandes-contacts" className="btn-principal">
        Trouver des contacts
      </WorkspaceLink>
    }
  />
);

export default AmisPage;
