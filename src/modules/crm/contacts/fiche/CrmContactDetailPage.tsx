import { UserX } from "lucide-react";
import { crmPartnerStatusWords } from "@/business/partenaires/records/partnerLabels";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { wordOf } from "@/core/values/words";
import { useMay } from "@/core/workspace/useMay";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import CrmActivityBoard from "../../activites/CrmActivityBoard";
import { BackLink } from "../../BackLink";
import { useCrmPartner } from "../../crmQueries";
import CrmOpportunityBoard from "../../opportunites/CrmOpportunityBoard";
import type { CrmPartner } from "../../records/contact";
import { CallLink, MailLink } from "../contactLinks";
import { CrmCommercialDocumentsSection } from "./CrmCommercialDocumentsSection";
import { CrmConversationsSection } from "./CrmConversationsSection";
import { CrmCustomFieldsSection } from "./CrmCustomFieldsSection";
import { CrmInterlocutorsSection } from "./CrmInterlocutorsSection";
import { CrmQualificationSection } from "./CrmQualificationSection";

const typeWords = { prospect: "Prospect", client: "Client", fournisseur: "Partenaire", partenaire: "Partenaire" };

const CrmContactDetailPage = () => {
  const id = useRouteId();
  const contact = useCrmPartner(id);
  return (
    <PageHeader
      titre="Fiche commerciale"
      recordName={contact.data?.name}
      infos="Retrouvez la relation, ses interlocuteurs et ses prochaines actions."
    >
      <BackLink href="/espace/crm">Retour aux contacts</BackLink>
      {id ? (
        <QueryView query={contact} loading="Chargement de la fiche" errorTitle="Chargement de la fiche impossible">
          {(data) => <CrmContactDetail contact={data} />}
        </QueryView>
      ) : (
        <EmptyState icon={UserX} titre="Fiche introuvable" text="Choisissez un contact depuis la liste CRM." />
      )}
    </PageHeader>
  );
};

const CrmContactDetail = ({ contact }: { contact: CrmPartner }) => {
  const may = useMay();
  const mayEdit = may("crm.update");
  return (
    <div className="@container flex flex-col gap-6">
      <div className="flex flex-col gap-4">
        <Profile contact={contact} mayEdit={mayEdit} />
        <div className="grid @4xl:auto-cols-fr @4xl:grid-flow-col gap-4">
          <CrmQualificationSection contact={contact} mayEdit={mayEdit} />
          <CrmCustomFieldsSection contact={contact} mayEdit={mayEdit} />
        </div>
      </div>
      <CrmInterlocutorsSection partnerId={contact.id} mayEdit={mayEdit} />
      <div className="flex flex-col gap-3">
        <SectionHeader titre="Opportunités" infos="Affaires en cours et résultats de la relation">
          <CrmOpportunityBoard partner={contact} />
        </SectionHeader>
      </div>
      <div className="flex flex-col gap-3">
        <SectionHeader titre="Activités et prochaines actions" infos="Échanges, rendez-vous et relances">
          <CrmActivityBoard partner={contact} />
        </SectionHeader>
      </div>
      <CrmCommercialDocumentsSection partnerId={contact.id} />
      <CrmConversationsSection contact={contact} />
    </div>
  );
};

const Profile = ({ contact, mayEdit }: { contact: CrmPartner; mayEdit: boolean }) => (
  <SectionHeader
    mode="card"
    titre={contact.name}
    infos={`${typeWords[contact.type]} · ${wordOf(crmPartnerStatusWords, contact.status)}`}
    action={
      mayEdit && (
        <WorkspaceLink href={`/espace/crm/${contact.id}/modifier`} className="btn-blanc">
          Modifier la fiche
        </WorkspaceLink>
      )
    }
  >
    <div className="pointer-coarse:[&_dd>a]:-my-3 pointer-coarse:[&_dd>a]:inline-block pointer-coarse:[&_dd>a]:py-3">
      <DetailList
        details={[
          ["Email", contact.email ? <MailLink key="email" email={contact.email} /> : "Non renseigné"],
          ["Téléphone", contact.telephone ? <CallLink key="call" telephone={contact.telephone} /> : "Non renseigné"],
          ["Société", contact.societe ?? "Non renseignée"],
          ...(contact.fonction ? [["Fonction", contact.fonction] as const] : []),
          ...(contact.address || contact.ville ? [["Adresse", addressOf(contact)] as const] : []),
          ["Responsable", contact.assigneeName ?? "Non affecté"],
        ]}
      />
    </div>
    {contact.notes && <p className="wrap-anywhere whitespace-pre-line border-line border-t pt-4">{contact.notes}</p>}
  </SectionHeader>
);

const addressOf = ({ address, ville, pays }: CrmPartner) => [address, ville, pays].filter(Boolean).join(", ");

export default CrmContactDetailPage;
