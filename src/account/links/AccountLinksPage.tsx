/*
 * Shows whether Google and Facebook accounts are linked to the user's own, with an entry for
 * linking each. Once the auth context holds a user, one live query keyed by session loads both
 * link statuses and the profile together. Each card takes its status from that single result. The
 * linking entries get a callback that refetches the whole query, so badge, text and entry of a
 * card change together.
 */
import { Link2 } from "lucide-react";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import type { UtilisateurProfile } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { formatFullName } from "@/core/values/formatFullName";
import { QueryView } from "@/ui/data/QueryView";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { FacebookAuthEntry } from "../social/FacebookAuthEntry";
import { GoogleAuthEntry } from "../social/GoogleAuthEntry";
import { type AccountLinkStatus, accountLinksApi } from "./accountLinksApi";
import { LinkCard } from "./LinkCard";

/** Which accounts elsewhere open this one, and linking those that don’t yet. */
const AccountLinksPage = () => {
  // Without a user only the header shows and no link is requested, which is why `AccountLinks` can
  // count on a session id.
  const { utilisateur } = useAuth();
  return (
    <PageHeader titre="Comptes associés" infos="Gérez les comptes externes associés à votre compte Brevantil.">
      {utilisateur && <AccountLinks sessionId={utilisateur.sessionId} />}
    </PageHeader>
  );
};

export default AccountLinksPage;

/**
 * The three reads run side by side and succeed or fail as one: a single rejection rejects the
 * whole, so the cards never have to deal with one status present and the other absent.
 */
const loadAccountLinks = async () => {
  const [google, facebook, profile] = await Promise.all([
    accountLinksApi.google(),
    accountLinksApi.facebook(),
    utilisateursApi.getProfile(),
  ]);
  return { google, facebook, profile };
};

const AccountLinks = ({ sessionId }: { sessionId: string }) => {
  // The session id is part of the key, so that another session doesn't pick up the links cached
  // for this one.
  const links = useLiveQuery(["accountLinks", sessionId], loadAccountLinks);
  // `void` drops the promise of the refetch: the entries get a plain callback with nothing to wait
  // for.
  const reload = () => void links.refetch();
  return (
    <QueryView
      query={links}
      loading="Chargement de vos liaisons"
      skeleton={<ListSkeleton rows={2} />}
      failure="Les liaisons de compte sont inaccessibles."
      retryLabel="Réessayer la vérification des liaisons"
    >
      {(data) => (
        <div className="flex flex-col gap-4">
          <LinkCard
            titre="Google"
            infos="Connexion sécurisée à votre compte Brevantil."
            isLinked={data.google.linked}
            entry={<GoogleAuthEntry onAccountLinked={reload} />}
          >
            <LinkSentence>
              {data.google.linked
                ? "Votre compte Google est associé à Brevantil."
                : "Associez votre compte Google pour faciliter votre connexion."}
            </LinkSentence>
            {data.google.providerEmail && (
              <p className="wrap-anywhere">
                Adresse associée : <strong className="font-semibold">{data.google.providerEmail}</strong>
              </p>
            )}
          </LinkCard>
          <LinkCard
            titre="Facebook"
            infos="Accès aux fonctionnalités Meta et Messenger."
            isLinked={data.facebook.linked}
            entry={<FacebookAuthEntry onAccountLinked={reload} />}
          >
            {data.facebook.linked ? (
              <FacebookIdentity profile={data.profile} status={data.facebook} />
            ) : (
              <LinkSentence>
                Associez votre compte Facebook pour utiliser les services Meta liés à votre espace.
              </LinkSentence>
            )}
          </LinkCard>
        </div>
      )}
    </QueryView>
  );
};

const LinkSentence = ({ children }: { children: string }) => (
  <p className="flex items-center gap-3">
    <Link2 size={20} strokeWidth={1.75} aria-hidden className="shrink-0 text-muted" />
    {children}
  </p>
);

type FacebookIdentityProps = { profile: UtilisateurProfile; status: AccountLinkStatus };

/**
 * Photo and name come from the Brevantil profile; only the email address comes from the Facebook
 * link, and it may be null.
 */
const FacebookIdentity = ({ profile, status: { providerEmail } }: FacebookIdentityProps) => {
  // An empty name is replaced twice, by different texts: "Compte Facebook" for the avatar and "Nom
  // et prénom non renseignés" in the visible line.
  const name = formatFullName(profile);
  return (
    <div className="flex items-center gap-4">
      <AvatarWithStatus
        photoProfil={profile.photo}
        name={name || "Compte Facebook"}
        utilisateurId={profile.utilisateurId}
        size={88}
      />
      <div className="wrap-anywhere min-w-0">
        <p>{name || "Nom et prénom non renseignés"}</p>
        <strong className="font-semibold">{providerEmail ?? "Aucune adresse email communiquée"}</strong>
      </div>
    </div>
  );
};
