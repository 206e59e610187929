/*
 * Edits the MCP policy of the workspace through a schema form. The policy prop becomes form
 * values, with a text for the client ids and a switch for limiting them, and the schema turns them
 * back into a policy on submit. A ref keeps the last stored values known here, so that a refetched
 * policy can replace an untouched form without wiping out what somebody is typing.
 */
import { useEffect, useRef } from "react";
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import type { EspaceMcpPolicy } from "@/core/records/espaceInputs";
import { isSameValue } from "@/core/values/isSameValue";
import { Button } from "@/ui/buttons/Button";
import { useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { NumberField } from "@/ui/form/NumberField";
import { SwitchField } from "@/ui/form/SwitchField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { useEspaceWorkspace } from "../../EspaceWorkspaceProvider";
import { mcpKey, policyFormSchema, policyFormValues } from "./mcpPolicyForm";

/**
 * The names must match number fields of policyFormSchema; "as const" keeps them as literal types
 * so that NumberField can check them.
 */
const limits = [
  { name: "maxGrantDays", label: "Durée maximale d’une autorisation (jours)" },
  { name: "userReadsPerMinute", label: "Lectures par minute et par membre" },
  { name: "spaceReadsPerMinute", label: "Lectures par minute dans l’espace" },
] as const;

/** Whether assistants may read the workspace, which ones, and how much. */
export const EspaceMcpPolicyForm = ({ policy }: { policy: EspaceMcpPolicy }) => {
  const { espaceId } = useEspaceWorkspace();
  const form = useSchemaForm(policyFormSchema, policyFormValues(policy), {
    // Returns the policy that was sent, because onSuccess turns it back into form values.
    submit: async (changed) => {
      await mcpOAuthApi.updateEspaceMcpPolicy(espaceId, changed);
      return changed;
    },
    latest: async () => policyFormValues((await mcpOAuthApi.getEspaceMcp(espaceId)).policy),
    invalid: "Vérifiez les limites et les identifiants clients.",
    success: "Politique MCP enregistrée. Les connexions antérieures doivent être autorisées de nouveau.",
    invalidates: [mcpKey],
    onSuccess: (saved) => {
      // The ref is declared further down, which works because this runs only after a save. Ref and
      // form get the same values, so the form counts as untouched again.
      stored.current = policyFormValues(saved);
      form.reset(stored.current);
    },
  });
  const { getValues, reset } = form;
  /** As far as this form knows. */
  const stored = useRef(policyFormValues(policy));
  // The comparison must come before the ref is updated, since it asks whether the form still holds
  // the former values. If 30 days were stored and 60 arrive, a form still at 30 moves to 60, while
  // one changed to 45 keeps 45.
  useEffect(() => {
    // The form follows the stored policy until somebody types in it.
    if (isSameValue(getValues(), stored.current)) reset(policyFormValues(policy));
    stored.current = policyFormValues(policy);
  }, [policy, getValues, reset]);
  // Off is saved as null, which means no limit. On with an empty text is saved as an empty list,
  // which admits no client.
  const isLimited = useFormValue(form, "isLimited");

  return (
    <div className="card">
      <Form form={form} className="flex flex-col items-start gap-3">
        <p>
          Les changements de politique révoquent toutes les connexions de cet espace. Les membres devront se
          reconnecter. Les assistants restent en lecture seule.
        </p>
        <SwitchField form={form} isFirst name="enabled" label="Autoriser MCP dans cet espace" />
        <SwitchField form={form} isFirst name="allowSensitive" label="Autoriser les outils classés sensibles" />
        <SwitchField form={form} isFirst name="isLimited" label="Limiter aux identifiants OAuth approuvés" />
        {isLimited && (
          <TextAreaField
            form={form}
            name="allowedClientIds"
            label="Identifiants clients OAuth (un par ligne ; liste vide = aucun client)"
            rows={4}
          />
        )}
        <div className="grid w-full items-start gap-3 lg:grid-cols-3">
          {limits.map((limit) => (
            <NumberField key={limit.name} form={form} {...limit} />
          ))}
        </div>
        {/* No submit button, so that Enter in a field doesn’t disconnect every member’s assistant. */}
        <Button look="main" busy={form.isSending} className="self-end max-sm:w-full" onClick={form.submit}>
          Enregistrer et révoquer les anciennes connexions
        </Button>
      </Form>
    </div>
  );
};
