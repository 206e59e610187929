/*
 * Shows a loading bubble while an effect sends the person on: a system administrator to the system
 * dashboard, anyone else to their own profile.
 */
import { useEffect } from "react";
import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";

/** Where "Mon compte" leads: the page that suits the person. */
const AccountDashboardPage = () => {
  const router = useWorkspaceRouter();
  const { utilisateur } = useAuth();
  // Undefined as long as there is no user, which leads to the profile, just as false does.
  const isSystemAdmin = utilisateur?.systemRoles.includes("systemAdmin");
  useEffect(() => {
    replaceApplicationRoute(router, isSystemAdmin ? "/comptes/dashboard/systeme" : "/comptes/profil");
  }, [router, isSystemAdmin]);
  return <LoadingBubble label="Ouverture du tableau de bord" />;
};

export default AccountDashboardPage;
