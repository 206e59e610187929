import { Lock } from "lucide-react";
import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import { FormulairePartenaire } from "@/business/partenaires/FormulairePartenaire";
import type { PartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { crmApi } from "../crmApi";
import { toMemberOptions } from "../crmLabels";
import { useCrmMembers } from "../crmQueries";

const newContact = { type: "prospect", status: "new" } as const;

const CrmContactCreatePage = () => {
  const router = useWorkspaceRouter();
  const mayCreate = useAccessControl().canAccessPermission("crm.create");
  const members = useCrmMembers();

  const create = useAction(
    async (values: PartnerFormValues) => crmApi.createPartner(await buildPartnerPayload(values, "crm")),
    {
      success: "Contact créé avec succès.",
      failure: "Enregistrement impossible",
      invalidates: [["crm"]],
      onSuccess: ({ id }) => router.push(`/espace/crm/${id}`),
    },
  );

  return (
    <PageHeader
      titre="Ajouter un contact"
      infos="Renseignez les coordonnées et les informations de votre nouveau contact commercial."
    >
      {mayCreate ? (
        <QueryView
          query={members}
          loading="Chargement des responsables"
          errorTitle="Chargement des responsables impossible"
        >
          {(rows) => (
            <FormulairePartenaire
              consumerModule="crm"
              initialValues={newContact}
              assigneeOptions={toMemberOptions(rows)}
              onSubmit={create.run}
            />
          )}
        </QueryView>
      ) : (
        <EmptyState icon={Lock} titre="Action non autorisée" text="Votre rôle ne permet pas cette modification." />
      )}
    </PageHeader>
  );
};

export default CrmContactCreatePage;
