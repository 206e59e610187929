/*
 * Shows a card with a picture, a name and two links, for the signed-in person on the platform's
 * own host and for the active workspace on a workspace's host. The subdomain makes that choice,
 * and `Card` reads it again to pick the second link. `PersonCard` and `EspaceCard` only gather
 * their data and share the layout of `Card`.
 */
import { useQuery } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import type { SessionUser } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { ownProfileQuery } from "@/core/session/ownProfileQuery";
import { formatFullName } from "@/core/values/formatFullName";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { SkeletonBar } from "@/ui/feedback/ListSkeleton";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName, type VerifiedIdentityNameProps } from "@/ui/presence/VerifiedIdentityName";
import { EspaceLogo } from "@/workspace/widgets/EspaceLogo";
import { getEnvironmentSwitch } from "./getEnvironmentSwitch";

/** Who the account's pages are about: the person, or on the host of a workspace the workspace. */
export const IdentityCard = () => {
  const { utilisateur } = useAuth();
  // The hook sits in the condition itself, so it runs on every render whichever card comes out.
  if (useTenantSubdomain() !== null) return <EspaceCard />;
  // Without a signed-in person this renders nothing.
  return utilisateur && <PersonCard utilisateur={utilisateur} />;
};

type CardProps = { picture: ReactNode; name: ReactNode; href: string; label: string };

const Card = ({ picture, name, href, label }: CardProps) => {
  // With no subdomain the second link is "Mes espaces" at a relative address. On a workspace's
  // host it is "Mon compte" with the full address of the canonical host, since a relative one
  // would stay on the workspace's host.
  const environmentSwitch = getEnvironmentSwitch(useTenantSubdomain());
  return (
    <section className="card flex flex-col items-center gap-4 text-center">
      {picture}
      {name}
      <div className="flex w-full flex-col gap-2">
        <CrossHostLink href={href} className="btn-blanc">
          {label}
        </CrossHostLink>
        <CrossHostLink href={environmentSwitch.href} className="btn-discret">
          {environmentSwitch.label}
        </CrossHostLink>
      </div>
    </section>
  );
};

/** The mark stands beside a name that is centred by itself. */
const CardName = (props: Pick<VerifiedIdentityNameProps, "name" | "verified" | "identityType">) => (
  <VerifiedIdentityName {...props} className="font-semibold" nameClassName={props.verified ? "pl-5" : ""} />
);

const PersonCard = ({ utilisateur }: { utilisateur: SessionUser }) => {
  const { utilisateurId, email, photo, verified } = utilisateur;
  const { data: profile, isPending } = useQuery(ownProfileQuery(utilisateurId));
  // The e-mail stands in when there is no profile, as after a failed read, or when the formatted
  // name is empty. The avatar gets this value at once, while the written name waits behind a
  // skeleton so that the e-mail doesn't flash before the real name.
  const name = (profile && formatFullName(profile)) || email;
  return (
    <Card
      picture={<AvatarWithStatus photoProfil={photo} name={name} utilisateurId={utilisateurId} size={120} showStatus />}
      name={
        isPending ? (
          <SkeletonBar className="my-1.25 w-1/2" />
        ) : (
          <CardName name={name} verified={verified} identityType="utilisateur" />
        )
      }
      href="/comptes/profil"
      label="Mon profil"
    />
  );
};

const EspaceCard = () => {
  const { contexte } = useEspaceActive();
  // The card has nothing to show without a workspace, so it must be mounted only once the context
  // is there. A missing context stops the render with this error.
  if (!contexte) throw new Error("Le contexte espace est requis dans l’espace courant.");
  const { nom, logoUrl, verified } = contexte.espace;
  return (
    <Card
      picture={<EspaceLogo logoUrl={logoUrl} nom={nom} size={120} />}
      name={<CardName name={nom} verified={verified} identityType="espace" />}
      href="/espace"
      label="Voir l’espace"
    />
  );
};
