import { Lock } from "lucide-react";
import { ExcelImportPanel } from "@/business/spreadsheets/ExcelImportPanel";
import { partnerImportFields } from "@/business/spreadsheets/records/partnerImportFields";
import { useMay } from "@/core/workspace/useMay";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { BackLink } from "../BackLink";
import { crmApi } from "../crmApi";

const CrmContactsImportPage = () => {
  const may = useMay();
  return (
    <PageHeader
      titre="Importer des contacts"
      infos="Préparez jusqu’à 500 contacts avec le modèle Excel. Les doublons et erreurs bloquent l’ensemble de l’import."
    >
      <BackLink href="/espace/crm">Retour aux contacts</BackLink>
      {may("crm.create") ? (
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
