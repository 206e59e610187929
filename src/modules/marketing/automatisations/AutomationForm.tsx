import * as v from "valibot";
import { requiredId } from "@/core/records/inputs";
import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { MarketingFormPanel } from "../frame/MarketingFormPanel";
import { marketingApi } from "../marketingApi";
import { type AutomationInput, automationInputSchema, triggerKeys, triggerWords } from "../records/automation";
import type { MarketingTemplate } from "../records/template";

const schema = v.object({
  name: automationInputSchema.entries.name,
  triggerKey: v.picklist(triggerKeys, "Choisissez un événement."),
  templateId: requiredId("Choisissez un modèle."),
});

const toAutomation = ({ name, triggerKey, templateId }: v.InferOutput<typeof schema>): AutomationInput => ({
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
      latest: undefined,
      submit: (fields, creationId) => marketingApi.createAutomation(toAutomation(fields), creationId),
      success: "Scénario activé.",
      failure: "marketing_automation_unexpected_error",
      invalidates: [["marketing"]],
      onSuccess: (): void => form.reset(),
    },
  );

  return (
    <MarketingFormPanel titre="Nouveau scénario">
      <Form form={form} aria-label="Nouveau scénario">
        <TextField form={form} name="name" label="Nom" required />
        <SelectField form={form} name="triggerKey" label="Déclencheur" options={toOptions(triggerWords)} />
        <SelectField
          form={form}
          name="templateId"
          label="Modèle"
          placeholder="Choisir"
          options={templates.map(({ templateId, name }) => ({ value: templateId, label: name }))}
          required
        />
        <Button type="submit" look="main" busy={form.isSending}>
          Activer
        </Button>
      </Form>
    </MarketingFormPanel>
  );
};
