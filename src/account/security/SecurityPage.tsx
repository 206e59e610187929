/*
 * Brings together what protects the account and the devices connected to it. The session id comes
 * from the authenticated user and is passed to both parts, which use it to recognise the current
 * session.
 */
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { Link } from "@/core/navigation/Link";
import { useAuth } from "@/core/session/contextAuthentification";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { EspaceProfileRedirect } from "../profile/EspaceProfileRedirect";
import { AuthorizedDevicesSection } from "./AuthorizedDevicesSection";
import { SessionsSection } from "./SessionsSection";
import { TwoFactorSection } from "./TwoFactorSection";

const SecurityPage = () => {
  const { utilisateur } = useAuth();
  // Without a user there is no session id to give the sections, so nothing is rendered.
  if (!utilisateur) return null;
  const { sessionId } = utilisateur;
  // The key ties the settings to one session: when the id changes, React mounts them afresh and
  // state from the previous session isn't carried over.
  return (
    <PageHeader titre="Sécurité" infos="Protégez votre compte et consultez les appareils qui y sont connectés.">
      <div className="flex flex-col gap-8">
        <AccountSecuritySettings key={sessionId} sessionId={sessionId} />
        <AuthorizedDevicesSection sessionId={sessionId} />
      </div>
    </PageHeader>
  );
};

export default SecurityPage;

/** What protects the account, and where it is open. */
const AccountSecuritySettings = ({ sessionId }: { sessionId: string }) => {
  // Tested before anything is rendered, so on a tenant subdomain the two-factor and session
  // sections don't mount and the redirect stands alone in their place.
  if (useTenantSubdomain() !== null) return <EspaceProfileRedirect label="Ouverture de la sécurité de l’espace" />;
  return (
    <>
      <SectionHeader
        titre="Mot de passe"
        infos="Pour sécuriser vos accès, il est essentiel d'utiliser un mot de passe robuste."
        action={
          <Link href="/changement-mdp" className="btn-blanc">
            Changer le mot de passe
          </Link>
        }
      />
      <TwoFactorSection sessionId={sessionId} />
      <SessionsSection sessionId={sessionId} />
    </>
  );
};
