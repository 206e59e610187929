import { Lock, UserX } from "lucide-react";
import { useRef, useState } from "react";
import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import { FormulairePartenaire } from "@/business/partenaires/FormulairePartenaire";
import { toPartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { crmApi } from "../crmApi";
import { toMemberOptions } from "../crmLabels";
import { useCrmMembers, useCrmPartner } from "../crmQueries";
import type { CrmPartner } from "../records/contact";
import type { CrmMember } from "../records/member";
import { AllowedContent } from "./AllowedContent";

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
  const may = useMay();
  const contact = useCrmPartner(id);
  const members = useCrmMembers();
  const both = {
    data: contact.data && members.data && { contact: contact.data, members: members.data },
    error: contact.error ?? members.error,
    isLoading: contact.isLoading || members.isLoading,
    refetch: () => Promise.all([contact.refetch(), members.refetch()]),
  };

  return (
    <AllowedContent
      isAllowed={may("crm.update")}
      refusal={
        <EmptyState
          isAllowed={false}
          icon={Lock}
          titre="Modification non autorisée"
          text="Votre rôle ne permet pas de modifier les contacts."
        />
      }
    >
      <QueryView query={both} loading="Chargement du contact" errorTitle="Chargement du contact impossible">
        {(data) => <ContactForm {...data} />}
      </QueryView>
    </AllowedContent>
  );
};

type ContactFormProps = { contact: CrmPartner; members: CrmMember[] };

const ContactForm = ({ contact, members }: ContactFormProps) => {
  const router = useAnswerRouter();
  const { id } = contact;
  const [initialValues] = useState(() => toPartnerFormValues(contact));
  const revision = useRef(contact.revision);
  const openContact = () => router.push(`/espace/crm/${id}`);

  return (
    <FormulairePartenaire
      consumerModule="crm"
      initialValues={initialValues}
      assigneeOptions={toMemberOptions(members, contact)}
      latest={async () => {
        const saved = await crmApi.partenaire(id);
        revision.current = saved.revision;
        return toPartnerFormValues(saved);
      }}
      onSubmit={async (values) =>
        crmApi.updatePartner(id, { ...(await buildPartnerPayload(values, "crm")), revision: revision.current })
      }
      failure="Modification du contact impossible."
      invalidates={[["crm"]]}
      onSuccess={openContact}
      onCancel={openContact}
    />
  );
};

export default CrmContactEditPage;
