import { Lock } from "lucide-react";
import { ExcelImportPanel } from "@/business/spreadsheets/ExcelImportPanel";
import { partnerImportFields } from "@/business/spreadsheets/records/partnerImportFields";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { BackLink } from "../BackLink";
import { crmApi } from "../crmApi";

const CrmContactsImportPage = () => {
  const mayCreate = useAccessControl().canAccessPermission("crm.create");
  return (
    <PageHeader
      titre="Importer des contacts"
      infos="Préparez jusqu’à 500 contacts avec le modèle Excel. Les doublons et erreurs bloquent l’ensemble de l’import."
    >
      <BackLink href="/espace/crm">Retour aux contacts</BackLink>
      {mayCreate ? (
        <ExcelImportPanel
          fields={partnerImportFields}
          previewImport={(file, mapping) => crmApi.importPartners(file, mapping, false)}
          commitImport={(file, mapping) => crmApi.importPartners(file, mapping, true)}
          invalidates={[["crm"]]}
        />
      ) : (
        <EmptyState
          icon={Lock}
          titre="Création non autorisée"
          text="Votre rôle ne permet pas d’importer des contacts."
        />
      )}
    </PageHeader>
  );
};

export default CrmContactsImportPage;
