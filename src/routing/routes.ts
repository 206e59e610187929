import { type LayoutLoader, type PageLoader, type Route, within } from "@/core/navigation/routes/route";
import type { ModuleDeclaration } from "@/workspace/modules/defineModule";
import { moduleRegistry } from "@/workspace/modules/moduleRegistry";

/**
 * The layout loaders are constants so that the groups that share a layout pass the very same
 * function. Written out in each group, the imports would look equal but be different functions,
 * and nothing could tell from them that two pages have a frame in common. Being functions, they
 * also put off the download of a layout until a page needs it.
 */
const authLayout: LayoutLoader = () => import("@/account/signIn/AuthLayout");
const inscriptionsLayout: LayoutLoader = () => import("@/account/registration/InscriptionsLayout");
const accountLayout: LayoutLoader = () => import("@/account/frame/AccountLayout");
/**
 * Goes together with accountLayout in its group below, so its pages get both frames;
 * wireguardLayout is used in the same way.
 */
const mediathequesLayout: LayoutLoader = () => import("@/modules/mediatheques/compte/AccountMediathequesLayout");
const wireguardLayout: LayoutLoader = () => import("@/modules/wifi/wireguard/WireguardLayout");
/** Renders the workspace's pages itself, in panes, rather than as its children. */
const espaceLayout: LayoutLoader = async () =>
  (await import("@/workspace/frame/EspaceRouteLayout")).createEspaceRouteLayout(routes);
const espaceMessagesLayout: LayoutLoader = () => import("@/messaging/pages/EspaceMessagesLayout");
/** One loader for two paths: the page stays mounted from the list to a conversation. */
const espaceMessagesPage: PageLoader = () => import("@/messaging/conversations/EspaceMessagesPage");
/**
 * One file exports both price pages by name, while a page loader has to resolve to an object with
 * a `default`. The two routes that call this each wrap the export they need: TasmioTarifsPage or
 * IaTarifsPage. The second import() gets the module already loaded.
 */
const creditPricePages = () => import("@/billing/credits/EspaceFacturationCreditTarifsPage");

const loadModuleRoutes = async (module: ModuleDeclaration) => {
  // Neither import needs the other, so they are fetched side by side. If one fails the whole load
  // rejects, and no table is built from half of it.
  const [{ createModuleRoutes }, pages] = await Promise.all([
    import("@/workspace/modules/createModuleRoutes"),
    module.pages(),
  ]);
  // The result serves as a page module, since the entries below use this function as their `page`:
  // it has to carry the inner table as `routes`.
  return createModuleRoutes(module, pages.default);
};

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
    "/comptes/messages/*": () => import("@/messaging/conversations/PersonalMessagesPage"),
    "/comptes/preferences": () => import("@/account/preferences/PreferencesPage"),
    "/comptes/profil": () => import("@/account/profile/PersonalProfilePage"),
    "/comptes/profil/verifications": () => import("@/account/profile/verification/PersonalVerificationPage"),
    "/comptes/securite": () => import("@/account/security/SecurityPage"),
  }),
  ...within([accountLayout, mediathequesLayout], {
    "/comptes/mediatheques/association": () => import("@/modules/mediatheques/compte/MessengerAssociationPage"),
    "/comptes/mediatheques/espaces/:id": () => import("@/modules/mediatheques/compte/MediathequeEspaceRedirectPage"),
    "/comptes/mediatheques": () => import("@/modules/mediatheques/compte/AccountMediathequesPage"),
  }),
  ...within([accountLayout, wireguardLayout], {
    "/comptes/wireguard": () => import("@/modules/wifi/wireguard/WireguardPeersPage"),
    "/comptes/wireguard/status": () => import("@/modules/wifi/wireguard/WireguardStatusPage"),
  }),
  // A workspace, outside its modules.
  ...within([espaceLayout], {
    "/espace/audit": () => import("@/workspace/administration/audit/EspaceAuditPage"),
    "/espace/lieux": {
      // An entry is an object instead of a bare loader when it says more than where its code is. A
      // path in `prefetch` has to be the very one that the page requests, "?archive=true"
      // included, to be of any use to it.
      page: () => import("@/workspace/administration/places/EspaceLieuxPage"),
      prefetch: ["/espaces/lieux?archive=true"],
    },
    "/espace/produits/:id": () => import("@/business/produits/ProductDetailPage"),
    "/espace/produits/nouveau": () => import("@/business/produits/NewProductPage"),
    "/espace/produits": () => import("@/business/produits/ProductsPage"),
    "/espace/dashboard/:module": () => import("@/workspace/modules/dashboards/ModuleDashboardHostPage"),
    "/espace/dashboard": () => import("@/workspace/modules/dashboards/EspaceDashboardIndexPage"),
    "/espace/facturation-credits": () => import("@/billing/credits/EspaceFacturationCreditsPage"),
    "/espace/facturation-credits/tarifs-tasmio": async () => ({ default: (await creditPricePages()).TasmioTarifsPage }),
    "/espace/facturation-credits/tarifs-ia": async () => ({ default: (await creditPricePages()).IaTarifsPage }),
    "/espace/membres": {
      // Without `prefetch`, the members would be requested only after the page's code had arrived
      // and run; this way the two downloads overlap.
      page: () => import("@/workspace/administration/members/EspaceMembresPage"),
      prefetch: ["/espaces/membres"],
    },
    "/espace/modules-permissions": () => import("@/workspace/administration/modules/EspaceModulesAccessPage"),
    "/espace/notifications": () => import("@/messaging/notifications/EspaceNotificationsPage"),
    "/espace": () => import("@/workspace/modules/dashboards/EspaceOverviewPage"),
    "/espace/profil": () => import("@/workspace/administration/profile/EspaceProfilePage"),
    "/espace/verification": () => import("@/workspace/administration/verification/EspaceVerificationPage"),
  }),
  // The business forms' shared pieces, for those who build the pages.
  ...within(
    [espaceLayout],
    import.meta.env.MODE === "production" ? {} : { "/espace/kit": () => import("@/business/kit/BusinessKitPage") },
  ),
  ...within([espaceLayout, espaceMessagesLayout], {
    "/espace/messages/:id": { page: espaceMessagesPage, keepMounted: true },
    "/espace/messages/amis": () => import("@/messaging/contacts/AmisPage"),
    "/espace/messages/demandes-contacts": () => import("@/messaging/contacts/DemandesContactsPage"),
    "/espace/messages/listes-messages": { page: espaceMessagesPage, keepMounted: true },
    "/espace/messages": () => import("@/messaging/pages/MessagesRedirectPage"),
  }),
  // Any other address of a workspace.
  ...within([espaceLayout], {
    "/espace/*": () => import("@/workspace/unavailable/EspaceUnavailablePathPage"),
  }),
  // The modules of a workspace, each with a route table of its own: its `pages.ts`.
  ...moduleRegistry.flatMap((module) =>
    within([espaceLayout], {
      [`/espace/${module.key}/*`]: { page: () => loadModuleRoutes(module), prefetch: module.prefetch },
    }),
  ),
  // Pages that anybody can open.
  ...within([], {
    "/notifications": () => import("@/messaging/notifications/NotificationsPage"),
    "/paiement": () => import("@/billing/paiement/checkout/PaiementPage"),
    "/paiement/papi": () => import("@/billing/paiement/PaiementPapiPage"),
    "/paiement/retour": () => import("@/billing/paiement/PaiementRetourPage"),
    "/tarification": () => import("@/billing/offres/TarificationPage"),
  }),
  ...within([], {
    "/": () => import("./home/AndroidHomePage"),
    "/satisfaction/:token": () => import("@/messaging/satisfaction/SatisfactionSurveyPage"),
    "/modules/:moduleKey/details": () => import("./moduleLanding/PublicModulePage"),
    "/modules/:moduleKey/details/features": () => import("./moduleLanding/PublicModuleFeaturesPage"),
  }),
  // Every shared component in all its states, for those who build the pages.
  ...within(
    [],
    import.meta.env.MODE === "production"
      ? {}
      : {
          "/kit": () => import("@/ui/kit/KitPage"),
          "/kit/documents": () => import("@/documents/kit/DocumentsKitPage"),
        },
  ),
];
