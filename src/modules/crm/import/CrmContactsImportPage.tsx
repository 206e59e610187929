/*
 * Lets a member with the right permission load contacts from an Excel file, and tells beforehand
 * which columns the file needs. One list of import fields drives both the explanation and the
 * panel, so the two can't drift apart. The panel gets two callbacks, one to preview a file with
 * its column mapping and one to commit it; both go to the same API call.
 */
import { Lock } from "lucide-react";
import { ExcelImportPanel } from "@/business/spreadsheets/ExcelImportPanel";
import { type ImportField, optionWordsOf } from "@/business/spreadsheets/records/importPreview";
import { partnerImportFields } from "@/business/spreadsheets/records/partnerImportFields";
import { useMay } from "@/core/workspace/useMay";
import { DetailList } from "@/ui/cards/DetailList";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { BackLink } from "../BackLink";
import { crmApi } from "../crmApi";

/**
 * The last argument of importPartners tells the two steps apart: false for the preview, true for
 * the commit. Swapping them would write contacts while the user is still checking the file.
 * Without "crm.create" the panel isn't mounted at all, so neither call can start from this page;
 * the header and the way back stay.
 */
const CrmContactsImportPage = () => {
  const may = useMay();
  return (
    <PageHeader
      titre="Importer des contacts"
      infos="Préparez jusqu’à 500 contacts dans un fichier Excel. Les doublons et erreurs bloquent l’ensemble de l’import."
    >
      <BackLink href="/espace/crm">Retour aux contacts</BackLink>
      {may("crm.create") ? (
        <div className="flex flex-col gap-4">
          <ImportColumns />
          <ExcelImportPanel
            fields={partnerImportFields}
            previewImport={(file, mapping) => crmApi.importPartners(file, mapping, false)}
            commitImport={(file, mapping) => crmApi.importPartners(file, mapping, true)}
            invalidates={[["crm"]]}
          />
        </div>
      ) : (
        <EmptyState
          isAllowed={false}
          icon={Lock}
          titre="Création non autorisée"
          text="Votre rôle ne permet pas d’importer des contacts."
        />
      )}
    </PageHeader>
  );
};

/**
 * Called once with true and once with false, which splits the fields into two lists without loss
 * or overlap. The Boolean conversion matters for fields that leave "required" out: undefined ===
 * false is false, so without it they would appear in neither list.
 */
const listColumns = (isRequired: boolean) =>
  partnerImportFields
    .filter((field: ImportField) => Boolean(field.required) === isRequired)
    .map((field) => {
      // A field with a closed set of words shows them after its label: a label "Type" with the
      // words "a" and "b" gives "Type (a, b)". With no words the join gives an empty text, and the
      // label stands alone without empty brackets.
      const words = optionWordsOf(field).join(", ");
      return words ? `${field.label} (${words})` : field.label;
    })
    .join(" · ");

/** What the file must hold, told before one is picked. */
const ImportColumns = () => (
  <SectionHeader mode="card" titre="Colonnes du fichier" infos="La première ligne porte leurs noms.">
    <DetailList
      details={[
        ["Obligatoires", listColumns(true)],
        ["Facultatives", listColumns(false)],
      ]}
    />
  </SectionHeader>
);

export default CrmContactsImportPage;
