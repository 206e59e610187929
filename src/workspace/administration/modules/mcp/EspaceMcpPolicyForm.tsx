import { type FormEvent, useId, useState } from "react";
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import { type EspaceMcpPolicy, type EspaceMcpView, espaceMcpPolicySchema } from "@/core/records/mcp";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { TextArea } from "@/ui/inputs/TextArea";
import { useEspaceWorkspace } from "../../EspaceWorkspaceProvider";
import { readClientIds } from "./readClientIds";

type EspaceMcpPolicyFormProps = { data: EspaceMcpView; reload: () => Promise<unknown> };

const limits = [
  { field: "maxGrantDays", label: "Durée maximale d’une autorisation (jours)", max: 365 },
  { field: "userReadsPerMinute", label: "Lectures par minute et par membre", max: 1000 },
  { field: "spaceReadsPerMinute", label: "Lectures par minute dans l’espace", max: 10_000 },
] as const;

const findFault = (policy: EspaceMcpPolicy) => {
  try {
    espaceMcpPolicySchema.parse(policy);
    return "";
  } catch {
    return "Vérifiez les limites et les identifiants clients.";
  }
};

/** Whether assistants may read the workspace, which ones, and how much. */
export const EspaceMcpPolicyForm = ({ data, reload }: EspaceMcpPolicyFormProps) => {
  const { espaceId, actionPending, runMutation } = useEspaceWorkspace();
  const [policy, setPolicy] = useState(data.policy);
  const [isLimited, setLimited] = useState(data.policy.allowedClientIds !== null);
  const [clientIdsText, setClientIdsText] = useState(data.policy.allowedClientIds?.join("\n") ?? "");
  const [fault, setFault] = useState("");
  const faultId = useId();
  const change = (changes: Partial<EspaceMcpPolicy>) => setPolicy((current) => ({ ...current, ...changes }));

  const save = (event: FormEvent) => {
    event.preventDefault();
    const candidate = { ...policy, allowedClientIds: isLimited ? readClientIds(clientIdsText) : null };
    const found = findFault(candidate);
    setFault(found);
    if (found) return;
    runMutation(
      () => mcpOAuthApi.updateEspaceMcpPolicy(espaceId, candidate),
      "Politique MCP enregistrée. Les connexions antérieures doivent être autorisées de nouveau.",
      reload,
    );
  };

  return (
    <form onSubmit={save} noValidate aria-describedby={faultId} className="card">
      <fieldset disabled={actionPending} className="flex min-w-0 flex-col items-start gap-4">
        <p>
          Les changements de politique révoquent toutes les connexions de cet espace. Les membres devront se
          reconnecter. Les assistants restent en lecture seule.
        </p>
        <SliderSwitch
          label="Autoriser MCP dans cet espace"
          checked={policy.enabled}
          onChange={(enabled) => change({ enabled })}
        />
        <SliderSwitch
          label="Autoriser les outils classés sensibles"
          checked={policy.allowSensitive}
          onChange={(allowSensitive) => change({ allowSensitive })}
        />
        <SliderSwitch label="Limiter aux identifiants OAuth approuvés" checked={isLimited} onChange={setLimited} />
        {isLimited && (
          <TextArea
            mode="label"
            label="Identifiants clients OAuth (un par ligne ; liste vide = aucun client)"
            rows={4}
            value={clientIdsText}
            onChange={setClientIdsText}
          />
        )}
        <div className="grid w-full items-end gap-4 md:grid-cols-3">
          {limits.map(({ field, label, max }) => (
            <Input
              key={field}
              mode="label"
              type="number"
              label={label}
              min={1}
              max={max}
              value={policy[field] || ""}
              onChange={({ target }) => change({ [field]: Number(target.value) })}
            />
          ))}
        </div>
        <p id={faultId} role="alert" className="inscriptions-message-erreurs empty:hidden">
          {fault}
        </p>
        <Button type="submit" look="main" busy={actionPending}>
          Enregistrer et révoquer les anciennes connexions
        </Button>
      </fieldset>
    </form>
  );
};
