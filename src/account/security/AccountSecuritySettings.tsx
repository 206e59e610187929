/*
 * Gathers the password link, the two-factor settings and the session list of an account. The
 * session id is passed down to the last two sections.
 */
import { Link } from "@/core/navigation/Link";
import { useTenantSubdomain } from "@/core/navigation/useTenantSubdomain";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { EspaceProfileRedirect } from "../profile/EspaceProfileRedirect";
import { SessionsSection } from "./SessionsSection";
import { TwoFactorSection } from "./TwoFactorSection";

/** What protects the account, and where it is open. */
export const AccountSecuritySettings = ({ sessionId }: { sessionId: string }) => {
  // On a tenant subdomain the sections aren't rendered and the redirect takes their place. The
  // hook runs before the early return, so it is called on each render.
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
