import { registrationBasePath } from "@/account/registration/registrationPaths";
import { Link, type LinkProps } from "@/core/navigation/Link";
import { useAuth } from "@/core/session/contextAuthentification";

/** Leads to one's workspaces, and a visitor through the registration to a first one. `children` follow its text. */
export const EspacesLink = ({ children, ...link }: Omit<LinkProps, "href">) => {
  const { utilisateur } = useAuth();
  return (
    <Link {...link} href={utilisateur ? "/comptes/espaces" : registrationBasePath(null, "/comptes/espaces/creation")}>
      {utilisateur ? "Mes espaces" : "Créer mon espace"}
      {children}
    </Link>
  );
};
