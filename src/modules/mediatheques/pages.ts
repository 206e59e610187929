/*
 * Maps the module's address patterns to functions that import their page, so a page's code is
 * fetched when its function is called. Several addresses share one function, and the shared page
 * then has to tell from the address what to show.
 */
import type { ModulePages } from "@/workspace/modules/defineModule";

/**
 * Serves the bare addresses of companies, genres, groupes, pays and plateformes.
 */
const classifications = () => import("./classifications/ClassificationIndexPage");
/**
 * Serves the same five addresses followed by a value. That parameter is called `nom`, `genre`,
 * `groupe` or `pays` depending on the address, so the page cannot count on one name.
 */
const classificationWorks = () => import("./classifications/ClassificationWorksPage");
/**
 * The profile page compares the address with "/espace/mediatheques/createurs/" to choose its
 * title, so moving that address means changing the page as well.
 */
const personProfile = () => import("./personnes/MediathequePersonProfilePage");

/**
 * Parameter names are part of the contract with the pages: the search page reads `query`, for
 * example. The simulated authorization page is spread in outside production; in production the
 * condition is `false`, and spreading `false` adds no key.
 */
export default {
  "/espace/mediatheques/acteurs/detail/:id": personProfile,
  "/espace/mediatheques/acteurs": () => import("./personnes/MediathequePeoplePage"),
  "/espace/mediatheques/catalogue-prive/:entityType/:entityId": () => import("./lecture/PrivateCatalogueWorkPage"),
  "/espace/mediatheques/catalogue-prive/demandes": () => import("./lecture/PrivateCatalogueRequestsPage"),
  "/espace/mediatheques/catalogue-prive": () => import("./lecture/PrivateCatalogueHomePage"),
  "/espace/mediatheques/catalogue-prive/selection": () => import("./lecture/PrivateCatalogueSelectionPage"),
  "/espace/mediatheques/catalogues/detail/:groupe/:id": () => import("./oeuvre/CatalogueWorkDetailPage"),
  "/espace/mediatheques/catalogues": () => import("./accueil/CatalogueHomePage"),
  "/espace/mediatheques/companies/:nom": classificationWorks,
  "/espace/mediatheques/companies": classifications,
  "/espace/mediatheques/createurs/detail/:id": personProfile,
  "/espace/mediatheques/dashboard": () => import("./ordinateurs/DashboardMediathequePage"),
  "/espace/mediatheques/demandes": () => import("./demandes/MediathequeRequestsPage"),
  "/espace/mediatheques/episodes/detail/:id": () => import("./oeuvre/EpisodeRedirectPage"),
  "/espace/mediatheques/genres/:genre": classificationWorks,
  "/espace/mediatheques/genres": classifications,
  "/espace/mediatheques/groupes/:groupe": classificationWorks,
  "/espace/mediatheques/groupes": classifications,
  "/espace/mediatheques/lecteurs": () => import("./lecteurs/MediathequeReadersPage"),
  "/espace/mediatheques/logiciels/:deviceId": () => import("./ordinateurs/MediathequeDevicePage"),
  "/espace/mediatheques/logiciels": () => import("./ordinateurs/MediathequeDevicesPage"),
  "/espace/mediatheques/messenger": () => import("./messenger/MediathequeMessengerPage"),
  ...(import.meta.env.MODE !== "production" && {
    "/espace/mediatheques/messenger/autorisation": () => import("./messenger/SimulatedAuthorizationPage"),
  }),
  "/espace/mediatheques": () => import("./accueil/MediathequeHomePage"),
  "/espace/mediatheques/pays/:pays": classificationWorks,
  "/espace/mediatheques/pays": classifications,
  "/espace/mediatheques/plateformes/:nom": classificationWorks,
  "/espace/mediatheques/plateformes": classifications,
  "/espace/mediatheques/recherche/:query": () => import("./recherche/CatalogueSearchPage"),
  "/espace/mediatheques/transferts": () => import("./transferts/TransfersPage"),
} satisfies ModulePages<"mediatheques">;
