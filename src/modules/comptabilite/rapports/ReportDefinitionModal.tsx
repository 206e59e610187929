import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import {
  type ReportDefinition,
  type ReportDefinitionInput,
  reportDefinitionInputSchema,
  reportKinds,
} from "../records/report";

export type ReportEdition = { mode: "create" } | { mode: "copy" | "version"; definition: ReportDefinition };

type ReportDefinitionModalProps = {
  edition: ReportEdition;
  onSaved: (definition: ReportDefinition) => void;
  onClose: () => void;
};

const texts = {
  create: { titre: "Nouveau rapport", submitLabel: "Créer le rapport", success: "Rapport créé." },
  copy: { titre: "Copier le rapport", submitLabel: "Créer la copie", success: "Rapport copié." },
  version: { titre: "Nouvelle version du rapport", submitLabel: "Créer la version", success: "Version créée." },
};

const defaultsOf = (edition: ReportEdition): ReportDefinitionInput => {
  if (edition.mode === "create") return { name: "", kind: "trial_balance", accountFilter: "" };
  const { name, kind, accountFilter } = edition.definition;
  return { name: edition.mode === "copy" ? `${name} (copie)` : name, kind, accountFilter };
};

const save = (edition: ReportEdition, input: ReportDefinitionInput, creationId: string) => {
  if (edition.mode === "create") return accountingApi.createReportDefinition(input, creationId);
  const send = edition.mode === "copy" ? accountingApi.copyReportDefinition : accountingApi.versionReportDefinition;
  return send(edition.definition.definitionId, input, creationId);
};

export const ReportDefinitionModal = ({ edition, onSaved, onClose }: ReportDefinitionModalProps) => {
  const { titre, submitLabel, success } = texts[edition.mode];
  const form = useSchemaForm(reportDefinitionInputSchema, defaultsOf(edition), {
    latest: undefined,
    submit: (input, creationId) => save(edition, input, creationId),
    success,
    failure: "Enregistrement du rapport impossible.",
    invalidates: [["comptabilite"]],
    onSuccess: (definition) => {
      onSaved(definition);
      onClose();
    },
  });

  return (
    <FormModal form={form} titre={titre} submitLabel={submitLabel} onClose={onClose}>
      <TextField form={form} name="name" label="Nom" placeholder="Balance des tiers" required />
      <SelectField form={form} name="kind" label="Type" options={reportKinds} required />
      <TextField form={form} name="accountFilter" label="Comptes commençant par" placeholder="40, 41" />
      <p className="text-muted text-sm">Séparez les numéros par une virgule. Laissez vide pour tous les comptes.</p>
    </FormModal>
  );
};
