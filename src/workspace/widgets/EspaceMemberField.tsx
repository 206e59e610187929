/*
 * Binds a select of workspace members to a form field that holds an account id. The permission to
 * read members decides both whether the list is requested and whether anything is rendered. The
 * field's validation message takes precedence over a loading error.
 */
import { type FieldValues, useController } from "react-hook-form";
import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { BindingProps } from "@/ui/form/Field";
import { Select } from "@/ui/inputs/Select";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { memberAvatar, memberDisplayName } from "../administration/members/memberIdentity";

type EspaceMemberFieldProps<Values extends FieldValues, Output> = BindingProps<
  Values,
  Output,
  number | null | undefined
> & {
  label: string;
  /** Stands for nobody. */
  placeholder: string;
};

/** Chooses a member by name, and holds the id of the account. Nothing for those who may not read the members. */
export const EspaceMemberField = <Values extends FieldValues, Output>({
  form,
  name,
  label,
  placeholder,
}: EspaceMemberFieldProps<Values, Output>) => {
  // This runs without the permission too, so the field is registered with the form even when
  // nothing is shown.
  const { field, fieldState } = useController({ control: form.control, name });
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const mayRead = useMay()("espace.members.read");
  const { data: members = [], error } = useEspaceQuery(
    ["espace", "membres"],
    mayRead && espaceId ? () => espacesApi.listMembers(espaceId) : null,
    { refreshOn: ["espace:updated"] },
  );
  // Has to stay below the hooks, which React needs called in the same order on each render.
  if (!mayRead) return null;

  const options = members
    // One who has left since stays in sight.
    .filter(({ status, utilisateurId }) => status === "active" || utilisateurId === field.value)
    .map((member) => ({
      value: member.utilisateurId,
      label: memberDisplayName(member),
      avatar: memberAvatar(member),
    }));
  // `Number` turns the select's text into an id, `"42"` into 42. Empty or unreadable text gives 0
  // or NaN, and both end as null.
  return (
    <Select
      mode="label"
      label={label}
      placeholder={placeholder}
      options={options}
      value={field.value}
      onChange={(id) => field.onChange(Number(id) || null)}
      error={
        fieldState.error?.message ?? (error ? getErrorMessage(error, "Chargement des membres impossible.") : undefined)
      }
    />
  );
};
