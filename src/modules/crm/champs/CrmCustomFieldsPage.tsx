import { ListPlus, Lock } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { BackLink } from "../BackLink";
import { useCrmCustomFields } from "../crmQueries";
import { type CrmCustomFieldDefinition, crmCustomFieldKindWords } from "../records/customField";
import { CustomFieldForm } from "./CustomFieldForm";

const settingsHref = "/espace/crm/pipelines";

const CrmCustomFieldsPage = () => {
  const may = useMay();
  const definitions = useCrmCustomFields();
  return (
    <PageHeader
      titre="Champs personnalisés"
      infos="Complétez les fiches CRM sans modifier les références communes aux autres modules."
      backHref={settingsHref}
      className="@container"
    >
      <BackLink href={settingsHref}>Retour aux réglages CRM</BackLink>
      {may("crm.settings.manage") ? (
        <QueryView query={definitions} loading="Chargement des champs" errorTitle="Champs indisponibles">
          {(rows) => (
            <div className="grid @3xl:grid-cols-2 items-start gap-4">
              <SectionHeader mode="card" titre="Champs existants" infos="">
                <DefinitionList definitions={rows} />
              </SectionHeader>
              <SectionHeader mode="card" titre="Ajouter un champ" infos="">
                <CustomFieldForm />
              </SectionHeader>
            </div>
          )}
        </QueryView>
      ) : (
        <EmptyState
          isAllowed={false}
          icon={Lock}
          titre="Accès refusé"
          text="Vous ne pouvez pas modifier les champs CRM."
        />
      )}
    </PageHeader>
  );
};

const DefinitionList = ({ definitions }: { definitions: CrmCustomFieldDefinition[] }) =>
  definitions.length === 0 ? (
    <EmptyState icon={ListPlus} titre="Aucun champ personnalisé" text="Créez un premier champ." />
  ) : (
    <ul className="-my-2 divide-y divide-line">
      {definitions.map(({ id, key, label, kind }) => (
        <li key={id} className="wrap-anywhere py-2">
          {label} <span className="text-muted">{`(${key} — ${crmCustomFieldKindWords[kind]})`}</span>
        </li>
      ))}
    </ul>
  );

export default CrmCustomFieldsPage;
