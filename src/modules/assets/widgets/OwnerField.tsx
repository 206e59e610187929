import { useId } from "react";
import type { FieldValues } from "react-hook-form";
import { espacesApi } from "@/core/api/espacesApi";
import { formatFullName } from "@/core/values/formatFullName";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { type BindingProps, useFormValue } from "@/ui/form/Field";
import { NumberField } from "@/ui/form/NumberField";
import type { NumberValue } from "@/ui/inputs/frame/useTypedNumber";

/** No page tells a member’s id: the field suggests them by name, and names the one that it holds. */
export const OwnerField = <Values extends FieldValues, Output>({
  label,
  ...binding
}: BindingProps<Values, Output, NumberValue> & { label: string }) => {
  const listId = useId();
  const ownerId: unknown = useFormValue(binding.form, binding.name);
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const may = useMay();
  const members = useEspaceQuery(
    ["assets", "owners"],
    may("espace.members.read") && espaceId ? () => espacesApi.listMembers(espaceId) : null,
  );
  const owners = (members.data ?? [])
    .filter(({ status }) => status === "active")
    .map(({ utilisateurId, email, ...person }) => ({ id: utilisateurId, name: formatFullName(person) || email }));
  const owner = owners.find(({ id }) => id === ownerId);
  return (
    <div className="flex flex-col gap-1">
      <NumberField {...binding} label={label} whenEmpty={null} list={listId} />
      <datalist id={listId}>
        {owners.map(({ id, name }) => (
          <option key={id} value={id} label={name} />
        ))}
      </datalist>
      {owner && <p className="text-muted text-sm">{owner.name}</p>}
    </div>
  );
};
