import { Lock, Workflow } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { Form } from "@/ui/form/Form";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { formatNumber } from "@/ui/format";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { crmApi } from "../crmApi";
import {
  type CrmAutomationEvent,
  type CrmAutomationRule,
  type CrmAutomationRuleInput,
  crmAutomationRuleInputSchema,
} from "../records/capture";

const CrmAutomationRulesPage = () => {
  const may = useMay();
  const mayConfigure = may("crm.settings.manage");
  const rules = useEspaceQuery(["crm", "automation"], mayConfigure ? crmApi.automationRules : null);
  return (
    <PageHeader
      titre="Automatisations commerciales"
      infos="Créez automatiquement des activités CRM lors de l’arrivée d’un prospect ou d’une opportunité."
    >
      {mayConfigure ? (
        <QueryView query={rules} loading="Chargement des règles" errorTitle="Automatisations indisponibles">
          {(rows) => <AutomationRules rules={rows} />}
        </QueryView>
      ) : (
        <EmptyState
          isAllowed={false}
          icon={Lock}
          titre="Accès refusé"
          text="La configuration nécessite une autorisation CRM."
        />
      )}
    </PageHeader>
  );
};

const eventLabels: Record<CrmAutomationEvent, string> = {
  lead_created: "Lorsqu’un prospect est créé",
  opportunity_created: "Lorsqu’une opportunité est créée",
};
const crmAutomationEventOptions = toOptions(eventLabels);

const newRule = { event: "lead_created", title: "Relancer ce prospect", delayMinutes: 1440, active: true } as const;

const columns: FtTableColumn<CrmAutomationRule>[] = [
  { key: "event", header: "Déclencheur", render: ({ event }) => eventLabels[event] ?? event },
  { key: "title", header: "Activité", render: ({ title }) => title },
  {
    key: "delay",
    header: "Délai",
    isNumber: true,
    isKeyFigure: false,
    render: (rule) => `${formatNumber(rule.delayMinutes)} min`,
  },
  {
    key: "active",
    header: "État",
    label: "",
    render: ({ active }) => (
      <StatusBadge tone={active ? "good" : "neutral"}>{active ? "Active" : "Inactive"}</StatusBadge>
    ),
  },
];

const AutomationRules = ({ rules }: { rules: CrmAutomationRule[] }) => {
  const toggle = useAction(({ id, active }: CrmAutomationRule) => crmApi.setAutomationRuleActive(id, !active), {
    failure: "Modification impossible.",
    inlineError: true,
    invalidates: [["crm"]],
  });
  const form = useSchemaForm(crmAutomationRuleInputSchema, newRule, {
    latest: undefined,
    submit: (input, creationId) => {
      toggle.clearError();
      return crmApi.createAutomationRule(input, creationId);
    },
    // The form stays filled in, and on a phone the list is out of sight.
    success: "Règle créée.",
    failure: "Création impossible.",
    invalidates: [["crm"]],
  });
  const isBusy = form.isPending || toggle.isPending;

  const toggleColumn: FtTableColumn<CrmAutomationRule> = {
    key: "action",
    header: "Action",
    render: (rule) => (
      <Button look="quiet" disabled={isBusy} onClick={() => toggle.run(rule)}>
        {rule.active ? "Désactiver" : "Activer"}
      </Button>
    ),
  };
  return (
    <div className="@container flex flex-col gap-6">
      <section className="flex flex-col gap-3">
        <SectionHeader titre="Règles existantes" infos="" />
        <InlineAlert error={toggle.error} />
        {rules.length === 0 ? (
          <EmptyState icon={Workflow} titre="Aucune automatisation" text="Créez une règle pour commencer." />
        ) : (
          <FtTable rows={rules} columns={[...columns, toggleColumn]} getRowKey={({ id }) => id} />
        )}
      </section>
      <NewRuleForm form={form} disabled={toggle.isPending} />
    </div>
  );
};

type NewRuleFormProps = { form: SchemaForm<CrmAutomationRuleInput, CrmAutomationRuleInput>; disabled: boolean };

const NewRuleForm = ({ form, disabled }: NewRuleFormProps) => (
  <SectionHeader mode="card" titre="Nouvelle automatisation" infos="">
    <Form form={form} className="grid @3xl:grid-cols-3 items-start gap-3">
      <SelectField form={form} name="event" label="Événement" options={crmAutomationEventOptions} />
      <TextField form={form} name="title" label="Titre de l’activité automatique" maxLength={180} required />
      <NumberField form={form} name="delayMinutes" label="Délai avant relance (minutes)" inputMode="numeric" required />
      <CheckboxField form={form} name="active" label="Activer la règle" />
      <Button
        type="submit"
        look="main"
        busy={form.isSending}
        disabled={disabled}
        className="@3xl:col-start-3 @3xl:justify-self-end"
      >
        {form.isSending ? "Enregistrement…" : "Créer la règle"}
      </Button>
    </Form>
    <p className="text-muted text-sm">
      Les règles créent des relances dans le CRM ; elles n’envoient aucun message automatique aux clients.
    </p>
  </SectionHeader>
);

export default CrmAutomationRulesPage;
