import { Link, type LinkProps } from "@/core/navigation/Link";
import { useAuth } from "@/core/session/contextAuthentification";

/** Leads to a workspace of one's own, which for a visitor begins with an account. */
export const CreateEspaceLink = (link: Omit<LinkProps, "href">) => {
  const { utilisateur } = useAuth();
  return <Link {...link} href={utilisateur ? "/comptes/espaces/creation" : "/inscriptions"} />;
};
