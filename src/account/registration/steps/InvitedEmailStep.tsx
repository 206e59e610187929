/*
 * Opens a registration for an invited person, whose address comes from the invitation and is shown
 * as text instead of a field. Submitting calls the same draft start as EmailStep does, with the
 * invitation's address. The espace's logo, name and proposed role are there so that the user can
 * recognise the invitation before a code is sent.
 */
import * as v from "valibot";
import { AccountForm } from "@/account/signIn/AccountForm";
import type { EspaceInvitation } from "@/core/records/espace";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { espaceRoleLabel } from "@/workspace/administration/espaceLabels";
import { EspaceLogo } from "@/workspace/widgets/EspaceLogo";
import { type RegistrationDestination, useDraftStart } from "../draft/useDraftStart";
import { describeRegistrationFailure } from "../registrationErrors";

type InvitedEmailStepProps = RegistrationDestination & { invitation: EspaceInvitation };

export const InvitedEmailStep = ({ invitation, ...destination }: InvitedEmailStepProps) => {
  // The email is the one value here that reaches the request; the others are only displayed.
  const { email, logoUrl, nomEspace, verified, role } = invitation;
  const start = useDraftStart(destination);
  // There is nothing to type, so the schema and the defaults are both empty and validation has no
  // field to refuse. Using the form hook all the same gives AccountForm the pending state and the
  // failure message it shows in the other steps.
  const form = useSchemaForm(
    v.object({}),
    {},
    { latest: undefined, submit: () => start(email), failure: describeRegistrationFailure },
  );

  return (
    <AccountForm
      text="Un code à six chiffres sera envoyé pour confirmer votre identité."
      form={form}
      submitLabel="Continuer"
      pendingLabel="Création du brouillon…"
    >
      <div className="flex items-center gap-3">
        <EspaceLogo logoUrl={logoUrl} nom={nomEspace} size={48} />
        <div className="min-w-0">
          <p className="text-sm text-muted">Invitation</p>
          <VerifiedIdentityName
            name={nomEspace}
            verified={verified}
            identityType="espace"
            nameClassName="font-semibold"
          />
          <p className="text-sm text-muted">Rôle proposé : {espaceRoleLabel(role)}</p>
        </div>
      </div>
      <div className="rounded-control bg-canvas p-3">
        <p className="text-sm text-muted">Email invité</p>
        <strong className="font-semibold wrap-anywhere">{email}</strong>
        <p className="mt-1 text-sm text-muted">
          Cette adresse est imposée par l’invitation et ne peut pas être modifiée.
        </p>
      </div>
    </AccountForm>
  );
};
