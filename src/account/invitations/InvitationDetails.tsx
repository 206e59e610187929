/*
 * Shows who invites, which address the invitation is for, and its role, status and expiry. It
 * holds no state, and works for an invitation in any status.
 */
import type { EspaceInvitation } from "@/core/records/espace";
import { formatDateTime } from "@/ui/format";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { espaceRoleLabel, invitationStatusLabel } from "@/workspace/administration/espaceLabels";
import { EspaceLogo } from "@/workspace/widgets/EspaceLogo";

export const InvitationDetails = ({ invitation }: { invitation: EspaceInvitation }) => {
  // The page gives this same invitation to the answer buttons. When an answer changes the cached
  // status, the "Statut" row follows without any work here.
  const { nomEspace, logoUrl, verified, email, role, status, expiration } = invitation;
  // The rows are pairs of a term and its text, and the term is also the React key, so two rows
  // must not share a term.
  return (
    <>
      <header className="flex flex-col items-center text-center">
        <EspaceLogo logoUrl={logoUrl} nom={nomEspace} size={56} />
        <p className="mt-2 text-sm text-muted">Invitation à rejoindre</p>
        <h1 className="max-w-full text-xl font-semibold sm:text-2xl">
          <VerifiedIdentityName name={nomEspace} verified={verified} identityType="espace" />
        </h1>
        <p className="max-w-full text-muted wrap-anywhere">{email}</p>
      </header>
      <dl className="divide-y divide-line">
        {[
          ["Rôle proposé", espaceRoleLabel(role)],
          ["Statut", invitationStatusLabel(status)],
          ["Expiration", formatDateTime(expiration)],
        ].map(([term, value]) => (
          <div key={term} className="flex justify-between gap-4 py-2">
            <dt className="text-muted">{term}</dt>
            <dd className="text-right">{value}</dd>
          </div>
        ))}
      </dl>
    </>
  );
};
