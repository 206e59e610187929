/*
 * Draws the side menu's entry for the signed-in person, handing AsideEntry an avatar, a name and a
 * link. The address is absolute, built on the canonical origin, because the account page isn't
 * served under the workspace's own paths.
 */
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import type { SessionUser } from "@/core/records/account";
import { useOwnName } from "@/core/session/useOwnName";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { AsideEntry } from "./AsideEntry";

/** The way to the person's own account, on the platform's host. */
export const AccountEntry = ({ utilisateur }: { utilisateur: SessionUser }) => {
  const { utilisateurId, email, photo, verified } = utilisateur;
  const name = useOwnName(utilisateur);
  // The e-mail stands under the name only where the two differ, so it isn't shown twice. The label
  // carries it in both cases.
  return (
    <AsideEntry
      label={`Mon compte · ${email}`}
      href={`${canonicalOrigin().origin}/comptes/profil`}
      icon={<AvatarWithStatus photoProfil={photo} name={name} utilisateurId={utilisateurId} size={36} showStatus />}
    >
      <VerifiedIdentityName name={name} verified={verified} identityType="utilisateur" />
      {name !== email && <span className="block truncate text-muted text-sm">{email}</span>}
    </AsideEntry>
  );
};
