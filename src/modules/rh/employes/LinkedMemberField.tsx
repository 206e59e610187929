/*
 * Offers the choice of a member's account to link to an employee. While none is chosen, people who
 * may manage invitations also see a link to the members' page, since an account has to exist
 * before it can be picked here.
 */
import type { FieldValues } from "react-hook-form";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { type BindingProps, useFormValue } from "@/ui/form/Field";
import { EspaceMemberField } from "@/workspace/widgets/EspaceMemberField";

/** Chooses the member’s account that belongs to an employee. */
export const LinkedMemberField = <Values extends FieldValues, Output>(
  binding: BindingProps<Values, Output, number | null | undefined>,
) => {
  const may = useMay();
  // Null and undefined both count as not linked. The value is that of the form, not of the saved
  // record, so the hint disappears as soon as an account is chosen and returns if the choice is
  // cleared.
  const isLinked = Boolean(useFormValue(binding.form, binding.name));
  return (
    <div className="flex flex-col gap-1">
      <EspaceMemberField {...binding} label="Membre Brevantil lié (facultatif)" placeholder="Aucun compte lié" />
      {!isLinked && may("espace.invitations.manage") && (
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
