import { type FieldValues, useController } from "react-hook-form";
import { espacesApi } from "@/core/api/espacesApi";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatFullName } from "@/core/values/formatFullName";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { BindingProps } from "@/ui/form/Field";
import { Select } from "@/ui/inputs/Select";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";

/** Chooses the member’s account that belongs to an employee. Nothing for those who may not read the members. */
export const LinkedMemberField = <Values extends FieldValues, Output>({
  form,
  name,
}: BindingProps<Values, Output, number | null>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const may = useMay();
  const members = useEspaceQuery(
    ["rhMemberOptions"],
    may("espace.members.read") && espaceId ? () => espacesApi.listMembers(espaceId) : null,
  );
  useToastFeedback({ error: members.error?.message });
  if (!members.data) return null;

  const linkable = members.data
    // A link to a member who has left since stays in sight.
    .filter(({ status, utilisateurId }) => status === "active" || utilisateurId === field.value)
    .map(({ utilisateurId, photo, email, ...person }) => {
      const label = formatFullName(person) || email;
      return { value: utilisateurId, label, avatar: { photoProfil: photo, name: label, utilisateurId } };
    });
  return (
    <div className="flex flex-col gap-1">
      <Select
        mode="label"
        label="Membre Brevantil lié (facultatif)"
        options={[{ value: "", label: "Aucun compte lié" }, ...linkable]}
        value={field.value}
        onChange={(id) => field.onChange(Number(id) || null)}
        error={fieldState.error?.message}
      />
      {!field.value && may("espace.invitations.manage") && (
        <p className="text-muted text-sm">
          Pas encore membre ?{" "}
          <WorkspaceLink href="/espace/membres" className="text-accent underline">
            Invitez cette personne
          </WorkspaceLink>
          , puis choisissez son compte ici.
        </p>
      )}
    </div>
  );
};
