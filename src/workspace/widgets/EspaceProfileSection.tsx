/*
 * Renders one of two profile cards, told apart by the presence of `personalProfile`. They share
 * the outer look, the row with picture and name, and the list of details. The workspace's card
 * assembles its details from its own fields, while the personal card receives them ready made.
 */
import type { LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { Image } from "@/core/navigation/Image";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";

/**
 * The label doubles as the React key in the list, so it must be unique within a card.
 */
type ProfileDetail = { label: string; value: string; icon?: LucideIcon };

/**
 * A null address or telephone is shown as not given. An empty string would appear as it is, since
 * `??` replaces only null and undefined.
 */
type EspaceProfile = {
  espace: { nom: string; verified: boolean; logoUrl: string | null; coverUrl: string | null };
  hostname: string;
  adresse: string | null;
  telephone: string | null;
  devise: string;
};

/**
 * The cover arrives as a finished node, unlike the workspace's, which is a URL. Children are
 * placed under the subtitle.
 */
type PersonalProfile = {
  title: string;
  verified: boolean;
  subtitle: string;
  avatar: Pick<ComponentProps<typeof AvatarWithStatus>, "photoProfil" | "name" | "size">;
  details: ProfileDetail[];
  coverPhoto: ReactNode;
  children?: ReactNode;
};

/**
 * Nesting the personal form under one key lets `in` narrow the union without a separate tag field.
 */
type EspaceProfileSectionProps = EspaceProfile | { personalProfile: PersonalProfile };

/** The card of a workspace, or of a person. */
export const EspaceProfileSection = (profile: EspaceProfileSectionProps) =>
  "personalProfile" in profile ? <PersonalCard {...profile.personalProfile} /> : <EspaceCard {...profile} />;

const EspaceCard = ({ espace, hostname, adresse, telephone, devise }: EspaceProfile) => {
  const { nom, verified, logoUrl, coverUrl } = espace;
  // Without a cover the tinted band still stands, because the picture below is pulled up over it
  // by `-mt-16`: 64 pixels at the usual root size, half of its 128.
  const cover = dodiVozodaraURL("compte", coverUrl);
  return (
    <article id="profil" aria-labelledby="espace-profil-title" className={cardLook}>
      <div className="relative h-32 bg-accent-soft sm:h-44">
        {cover && <Image src={cover} alt={`Couverture de ${nom}`} fill className="object-cover" />}
      </div>
      <div className={identityLook}>
        <AvatarWithStatus
          photoProfil={logoUrl}
          name={nom}
          size={128}
          className="-mt-16 rounded-full ring-4 ring-surface"
        />
        <div className="min-w-0">
          <h2 id="espace-profil-title" className="text-lg font-semibold">
            <VerifiedIdentityName name={nom} verified={verified} identityType="espace" />
          </h2>
          <p className="text-muted wrap-anywhere">{hostname}</p>
        </div>
      </div>
      <Details
        details={[
          { label: "Nom", value: nom },
          { label: "Adresse", value: adresse ?? "Non renseignée" },
          { label: "Téléphone", value: telephone ?? "Non renseigné" },
          { label: "Devise", value: devise },
        ]}
      />
    </article>
  );
};

/**
 * The band is left out when there is no cover. Nothing is pulled up over it here, so the row has
 * top padding instead.
 */
const PersonalCard = ({ title, verified, subtitle, avatar, details, coverPhoto, children }: PersonalProfile) => (
  <article id="profil-personnel" aria-labelledby="personal-profile-title" className={cardLook}>
    {coverPhoto && <div className="relative aspect-3/1 max-h-90 min-h-40 w-full">{coverPhoto}</div>}
    <div className={`${identityLook} pt-4`}>
      <AvatarWithStatus {...avatar} />
      <div className="min-w-0">
        <h2 id="personal-profile-title" className="text-lg font-semibold">
          <VerifiedIdentityName name={title} verified={verified} identityType="utilisateur" />
        </h2>
        <p className="text-muted wrap-anywhere">{subtitle}</p>
        {children}
      </div>
    </div>
    <Details details={details} />
  </article>
);

/**
 * Declared below the cards that use them, which works because the cards read them only when
 * rendering, after the module has loaded.
 */
const cardLook = "overflow-hidden rounded-card border border-line bg-surface";
const identityLook = "flex gap-4 px-4 max-sm:flex-col sm:items-center";

/**
 * `icon` is renamed to `Icon` because JSX takes a lowercase tag for an HTML element.
 */
const Details = ({ details }: { details: ProfileDetail[] }) => (
  <dl className="grid grid-cols-[repeat(auto-fit,minmax(min(240px,100%),1fr))] gap-4 p-4">
    {details.map(({ label, value, icon: Icon }) => (
      <div key={label}>
        <dt className="flex items-center gap-2 text-sm text-muted">
          {Icon && <Icon size={18} strokeWidth={1.75} aria-hidden />}
          {label}
        </dt>
        <dd className="wrap-anywhere">{value}</dd>
      </div>
    ))}
  </dl>
);
