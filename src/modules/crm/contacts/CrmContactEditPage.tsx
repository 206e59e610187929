import { Lock, UserX } from "lucide-react";
import { useState } from "react";
import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import { FormulairePartenaire } from "@/business/partenaires/FormulairePartenaire";
import { type PartnerFormValues, toPartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { crmApi } from "../crmApi";
import { toMemberOptions } from "../crmLabels";
import { useCrmMembers, useCrmPartner } from "../crmQueries";
import type { CrmPartner } from "../records/contact";
import type { CrmMember } from "../records/member";

const CrmContactEditPage = () => {
  const id = useRouteId();
  return (
    <PageHeader titre="Modifier le contact" infos="Mettez à jour les coordonnées et les informations commerciales.">
      {id ? (
        <ContactEditor id={id} />
      ) : (
        <EmptyState icon={UserX} titre="Contact introuvable" text="Choisissez un contact depuis la liste CRM." />
      )}
    </PageHeader>
  );
};

const ContactEditor = ({ id }: { id: number }) => {
  const mayEdit = useAccessControl().canAccessPermission("crm.update");
  const contact = useCrmPartner(id);
  const members = useCrmMembers();
  const both = {
    data: contact.data && members.data && { contact: contact.data, members: members.data },
    error: contact.error ?? members.error,
    isLoading: contact.isLoading || members.isLoading,
    refetch: () => Promise.all([contact.refetch(), members.refetch()]),
  };

  if (!mayEdit)
    return (
      <EmptyState
        icon={Lock}
        titre="Modification non autorisée"
        text="Votre rôle ne permet pas de modifier les contacts."
      />
    );
  return (
    <QueryView query={both} loading="Chargement du contact" errorTitle="Chargement du contact impossible">
      {(data) => <ContactForm key={data.contact.revision} {...data} onReload={contact.refetch} />}
    </QueryView>
  );
};

type ContactFormProps = { contact: CrmPartner; members: CrmMember[]; onReload: () => unknown };

/** Edits one revision of the contact. */
const ContactForm = ({ contact, members, onReload }: ContactFormProps) => {
  const router = useWorkspaceRouter();
  const { id, revision } = contact;
  const [initialValues] = useState(() => toPartnerFormValues(contact));

  const openContact = () => router.push(`/espace/crm/${id}`);
  const save = useAction(
    async (values: PartnerFormValues) =>
      crmApi.updatePartner(id, { ...(await buildPartnerPayload(values, "crm")), revision }),
    { failure: "Modification du contact impossible.", invalidates: [["crm"]], onSuccess: openContact },
  );
  const reload = () => {
    save.clearError();
    onReload();
  };

  return (
    <div className="flex flex-col gap-4">
      {save.error && (
        <ErrorPage mode="banner" title="Modification non enregistrée" error={new Error(save.error)} onRetry={reload} />
      )}
      <FormulairePartenaire
        consumerModule="crm"
        initialValues={initialValues}
        assigneeOptions={toMemberOptions(members, contact)}
        onSubmit={save.run}
        onCancel={openContact}
      />
    </div>
  );
};

export default CrmContactEditPage;
