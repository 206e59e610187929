/*
 * Shows a signed-in person their own profile, or leaves for the workspace profile when opened on
 * the host of a workspace. The session supplies an address and a photo at once, while the details,
 * the completeness badge and the actions wait for the profile query. The editor writes what it
 * saved into the cache entry that is read here, so new values appear without being passed back.
 */
import { useQuery } from "@tanstack/react-query";
import { BadgeCheck, CalendarDays, CircleAlert, MapPin, Phone, ShieldCheck, UserRound } from "lucide-react";
import { useState } from "react";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { Link } from "@/core/navigation/Link";
import type { SessionUser, UtilisateurProfile } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { ownProfileQuery } from "@/core/session/ownProfileQuery";
import { formatFullName } from "@/core/values/formatFullName";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { EspaceProfileSection } from "@/workspace/widgets/EspaceProfileSection";
import { EspaceProfileRedirect } from "./EspaceProfileRedirect";
import { ProfileEditor } from "./ProfileEditor";

const PersonalProfilePage = () => {
  const { utilisateur } = useAuth();
  // Asked before the person is looked at, so the redirect on a workspace host does not depend on
  // somebody being signed in. Elsewhere, nothing is rendered without a person.
  if (useTenantSubdomain() !== null) return <EspaceProfileRedirect label="Ouverture du profil de l’espace" />;
  return utilisateur && <PersonalProfile utilisateur={utilisateur} />;
};

export default PersonalProfilePage;

/**
 * A component of its own, because the query needs the id of a person and a hook may not follow the
 * early return in `PersonalProfilePage`.
 */
const PersonalProfile = ({ utilisateur }: { utilisateur: SessionUser }) => {
  // This photo serves only until the profile is there. A loaded profile without a photo shows
  // none, even if the session still has one.
  const { utilisateurId, email, verified, photo } = utilisateur;
  // After a failed reload `error` and the earlier `profile` can both be set; the banner then
  // stands above the details already loaded.
  const { data: profile, error, refetch } = useQuery(ownProfileQuery(utilisateurId));
  // Closing unmounts the editor, so each opening starts from the profile as it is at that time.
  const [isEditing, setEditing] = useState(false);
  // The e-mail address stands in while the profile loads, and also when the formatted name is
  // empty.
  const name = (profile && formatFullName(profile)) || email;
  return (
    <PageHeader
      titre="Mon profil"
      infos="Mettez à jour vos informations personnelles et vos coordonnées."
      actionApresMenu
      action={
        profile && (
          <>
            <Link href="/comptes/profil/verifications" title="Vérification personnelle" className="btn-blanc">
              <ShieldCheck size={20} strokeWidth={1.75} aria-hidden />
              <span className="max-sm:sr-only">Vérification personnelle</span>
            </Link>
            <Button look="main" onClick={() => setEditing(true)}>
              <ShortLabel>Modifier le profil</ShortLabel>
            </Button>
          </>
        )
      }
    >
      <div className="flex flex-col gap-4">
        {error && <ErrorPage mode="banner" title="Profil inaccessible" error={error} onRetry={refetch} />}
        <EspaceProfileSection
          personalProfile={{
            title: name,
            verified,
            subtitle: email,
            avatar: { photoProfil: profile ? profile.photo : photo, name, size: 136 },
            details: profile ? describeProfile(profile) : [],
            coverPhoto: null,
            children: profile && <Completeness isComplete={profile.profilComplet} />,
          }}
        />
      </div>
      {!profile && !error && <LoadingBubble label="Chargement du profil" />}
      {isEditing && profile && <ProfileEditor profile={profile} onClose={() => setEditing(false)} />}
    </PageHeader>
  );
};

const missing = "À renseigner";
/**
 * In the reader's own time zone, 2026-01-01T00:00:00Z would become 31 December 2025 west of
 * Greenwich. In UTC it is 1 January for everybody.
 */
const inUtc = { timeZone: "UTC" };

/**
 * `||` makes an empty text count as missing, just as null does. The creation date has no such
 * fallback, so it must be present.
 */
const describeProfile = ({ telephone, dateNaissance, adresse, dateCreation }: UtilisateurProfile) => [
  { label: "Téléphone", icon: Phone, value: telephone || missing },
  {
    label: "Date de naissance",
    icon: CalendarDays,
    value: dateNaissance ? formatDate(dateNaissance, inUtc) : missing,
  },
  { label: "Adresse", icon: MapPin, value: adresse || missing },
  { label: "Membre depuis", icon: UserRound, value: formatDate(dateCreation, inUtc) },
];

/**
 * The verdict comes with the profile as `profilComplet` and is not worked out from the details, so
 * a missing address does not by itself change the badge.
 */
const Completeness = ({ isComplete }: { isComplete: boolean }) => (
  <div className="mt-2">
    {isComplete ? (
      <StatusBadge tone="good" icon={BadgeCheck}>
        Profil complet
      </StatusBadge>
    ) : (
      <StatusBadge tone="warning" icon={CircleAlert}>
        Profil incomplet
      </StatusBadge>
    )}
  </div>
);
