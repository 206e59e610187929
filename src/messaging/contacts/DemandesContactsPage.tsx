/*
 * Stacks the user search, for sending contact requests, above the list of received ones; each part
 * loads its own data.
 */
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ContactSearchPanel } from "./ContactSearchPanel";
import { IncomingContactRequestsList } from "./IncomingContactRequestsList";

const DemandesContactsPage = () => (
  <PageHeader
    titre="Demandes de contact"
    infos="Consultez les invitations reçues et choisissez les personnes à ajouter à vos contacts."
  >
    <div className="flex flex-col gap-6">
      <ContactSearchPanel />
      <IncomingContactRequestsList />
    </div>
  </PageHeader>
);

export default DemandesContactsPage;
