import { useQuery } from "@tanstack/react-query";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import type { SessionUser } from "@/core/records/account";
import { ownProfileQuery } from "@/core/session/ownProfileQuery";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { AsideEntry } from "./AsideEntry";

/** The way to the person's own account, on the platform's host. */
export const AccountEntry = ({ utilisateur }: { utilisateur: SessionUser }) => {
  const { utilisateurId, email, photo, verified } = utilisateur;
  const { data: profile } = useQuery(ownProfileQuery(utilisateurId));
  const fullName = [profile?.prenom, profile?.nom]
    .filter((part) => part?.trim())
    .join(" ")
    .trim();
  return (
    <AsideEntry
      label={`Mon compte · ${email}`}
      href={`${canonicalOrigin().origin}/comptes/profil`}
      icon={
        <AvatarWithStatus
          photoProfil={photo}
          name={fullName || email}
          utilisateurId={utilisateurId}
          size={36}
          showStatus
        />
      }
    >
      <VerifiedIdentityName name={fullName || email} verified={verified} identityType="utilisateur" />
      {fullName && <span className="block truncate text-muted text-sm">{email}</span>}
    </AsideEntry>
  );
};
