import * as v from "valibot";
import { requiredId } from "@/core/records/inputs";
import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { showToast } from "@/ui/toasts/showToast";
import { MarketingFormPanel } from "../frame/MarketingFormPanel";
import { marketingApi } from "../marketingApi";
import { automationInputSchema, type TriggerKey, triggerKeys } from "../records/automation";
import type { MarketingTemplate } from "../records/template";

const triggerLabels: Record<TriggerKey, string> = {
  welcome: "Bienvenue",
  subscription_created: "Post-abonnement",
  subscription_expiring: "Expiration abonnement",
  invoice_issued: "Facturation",
  invoice_overdue: "Relance facture",
};

const schema = v.object({
  name: automationInputSchema.entries.name,
  triggerKey: v.picklist(triggerKeys, "Choisissez un événement."),
  templateId: requiredId("Choisissez un template."),
});

const activate = ({ name, triggerKey, templateId }: v.InferOutput<typeof schema>) =>
  marketingApi.createAutomation({
    name,
    description: null,
    triggerKey,
    triggerFilters: {},
    status: "active",
    steps: [{ templateId, stepOrder: 1, delayMinutes: 0, subject: null, config: {} }],
  });

export const AutomationForm = ({ templates }: { templates: readonly MarketingTemplate[] }) => {
  const form = useSchemaForm(
    schema,
    { name: "", triggerKey: "welcome", templateId: null },
    {
      submit: activate,
      failure: "marketing_automation_unexpected_error",
      invalidates: [["marketing"]],
      onSuccess: (): void => form.reset(),
      onInvalid: (): void => {
        if (!form.getValues("templateId")) showToast("error", "marketing_automation_template_id_required");
      },
    },
  );

  return (
    <MarketingFormPanel titre="Nouveau scénario">
      <Form form={form} aria-label="Nouveau scénario">
        <TextField form={form} name="name" label="Nom" required />
        <SelectField
          form={form}
          name="triggerKey"
          label="Trigger"
          options={triggerKeys.map((value) => ({ value, label: triggerLabels[value] }))}
        />
        <SelectField
          form={form}
          name="templateId"
          label="Template"
          placeholder="Choisir"
          options={templates.map(({ templateId, name }) => ({ value: templateId, label: name }))}
        />
        <Button type="submit" look="main" busy={form.isPending}>
          Activer
        </Button>
      </Form>
    </MarketingFormPanel>
  );
};
