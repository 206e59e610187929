import type { LayoutLoader, PageLoader, Route } from "@/core/navigation/route";
import { unbuilt } from "@/ui/page/unbuilt";
import { moduleLayout, modulePages } from "@/workspace/modules/moduleFrame";
import { moduleRegistry } from "@/workspace/modules/moduleRegistry";

const authLayout: LayoutLoader = () => import("@/account/signIn/AuthLayout");
const inscriptionsLayout: LayoutLoader = () => import("@/account/registration/InscriptionsLayout");
const accountLayout: LayoutLoader = () => import("@/account/frame/AccountLayout");
/** Shows the pages of a workspace by itself, in panes. */
const espaceLayout: LayoutLoader = async () =>
  (await import("@/workspace/frame/EspaceRouteLayout")).createEspaceRouteLayout(routes);
const espaceMessagesLayout: LayoutLoader = () => import("@/messaging/pages/EspaceMessagesLayout");

const within = (layouts: LayoutLoader[], pages: Record<string, PageLoader>): Route[] =>
  Object.entries(pages).map(([path, page]) => ({ path, layouts, page }));

/** Every page of the application. What opens inside it, what a pane can show and what a link means all follow from here. */
export const routes: Route[] = [
  // Signing in, registering, answering an invitation.
  ...within([authLayout], {
    "/changement-mdp": () => import("@/account/password/PasswordResetPage"),
    "/connexion": () => import("@/account/signIn/ConnexionPage"),
    "/invitations/:token/inscription": () => import("@/account/invitations/InvitationRegistrationPage"),
    "/invitations/:token": () => import("@/account/invitations/InvitationPage"),
    "/invitations/acceptation": () => import("@/account/invitations/InvitationAcceptedPage"),
  }),
  ...within([authLayout, inscriptionsLayout], {
    "/inscriptions": () => import("@/account/registration/InscriptionsPage"),
    "/inscriptions/resume": () => import("@/account/registration/RegistrationSummaryPage"),
  }),
  // The account, outside any workspace.
  ...within([accountLayout], {
    "/comptes/dashboard": () => import("@/account/dashboard/AccountDashboardPage"),
    "/comptes/espaces/:id": () => import("@/account/espaces/profile/PublicEspaceProfilePage"),
    "/comptes/espaces/creation": () => import("@/account/espaces/creation/EspaceCreationPage"),
    "/comptes/espaces": () => import("@/account/espaces/EspacesPage"),
    "/comptes/gestion-compte": () => import("@/account/management/AccountManagementPage"),
    "/comptes/liaisons": () => import("@/account/links/AccountLinksPage"),
    "/comptes/mcp": () => import("@/account/mcp/ConnectedAssistantsPage"),
    "/comptes/mediatheques/association": unbuilt,
    "/comptes/mediatheques/espaces/:id": unbuilt,
    "/comptes/mediatheques": unbuilt,
    "/comptes/messages/*": () => import("@/messaging/conversations/PersonalMessagesPage"),
    "/comptes/preferences": () => import("@/account/preferences/PreferencesPage"),
    "/comptes/profil": () => import("@/account/profile/PersonalProfilePage"),
    "/comptes/profil/verifications": () => import("@/account/profile/verification/PersonalVerificationPage"),
    "/comptes/securite": () => import("@/account/security/SecurityPage"),
    "/comptes/wireguard": unbuilt,
    "/comptes/wireguard/status": unbuilt,
  }),
  // A workspace, outside its modules.
  ...within([espaceLayout], {
    "/espace/audit": () => import("@/workspace/administration/audit/EspaceAuditPage"),
    "/espace/lieux": () => import("@/workspace/administration/places/EspaceLieuxPage"),
    "/espace/produits/:id": unbuilt,
    "/espace/produits/nouveau": unbuilt,
    "/espace/produits": unbuilt,
    "/espace/dashboard/:module": () => import("@/workspace/modules/dashboards/ModuleDashboardHostPage"),
    "/espace/dashboard": () => import("@/workspace/modules/dashboards/EspaceDashboardIndexPage"),
    "/espace/facturation-credits": unbuilt,
    "/espace/facturation-credits/tarifs-tasmio": unbuilt,
    "/espace/facturation-credits/tarifs-ia": unbuilt,
    "/espace/membres": () => import("@/workspace/administration/members/EspaceMembresPage"),
    "/espace/modules-permissions": () => import("@/workspace/administration/modules/EspaceModulesAccessPage"),
    "/espace/notifications": () => import("@/messaging/notifications/EspaceNotificationsPage"),
    "/espace": () => import("@/workspace/modules/dashboards/EspaceOverviewPage"),
    "/espace/profil": () => import("@/workspace/administration/profile/EspaceProfilePage"),
    "/espace/verification": () => import("@/workspace/administration/verification/EspaceVerificationPage"),
  }),
  ...within([espaceLayout, espaceMessagesLayout], {
    "/espace/messages/:id": () => import("@/messaging/conversations/EspaceConversationPage"),
    "/espace/messages/amis": () => import("@/messaging/contacts/AmisPage"),
    "/espace/messages/demandes-contacts": () => import("@/messaging/contacts/DemandesContactsPage"),
    "/espace/messages/listes-messages": () => import("@/messaging/conversations/EspaceMessagesPage"),
    "/espace/messages": () => import("@/messaging/pages/MessagesRedirectPage"),
  }),
  // Any other address of a workspace.
  ...within([espaceLayout], {
    "/espace/*": () => import("@/workspace/unavailable/EspaceUnavailablePathPage"),
  }),
  // The modules of a workspace, with the pages that each of them declares.
  ...moduleRegistry.flatMap((module) => within([espaceLayout, moduleLayout(module)], modulePages(module))),
  // Pages that anybody can open.
  ...within([], {
    "/notifications": () => import("@/messaging/notifications/NotificationsPage"),
    "/paiement": unbuilt,
    "/paiement/papi": unbuilt,
    "/paiement/retour": unbuilt,
    "/tarification": unbuilt,
  }),
  ...within([], {
    "/": () => import("./home/AndroidHomePage"),
    "/satisfaction/:token": () => import("@/messaging/satisfaction/SatisfactionSurveyPage"),
    "/modules/:moduleKey/details": () => import("./moduleLanding/PublicModulePage"),
    "/modules/:moduleKey/details/features": () => import("./moduleLanding/PublicModuleFeaturesPage"),
  }),
  // Every shared component in all its states, for those who build the pages.
  ...within([], import.meta.env.MODE === "production" ? {} : { "/kit": () => import("@/ui/kit/KitPage") }),
];
