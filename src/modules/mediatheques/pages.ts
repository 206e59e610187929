import type { PageLoader } from "@/core/navigation/routes/route";
import type { ModulePages } from "@/workspace/modules/defineModule";

/** The catalogue waits for a first computer: that answer is requested while the page's code loads. */
const catalogue = (page: PageLoader) => ({ page, prefetch: ["/api/mediatheques/configuration/status"] });

const classifications = () => import("./classifications/ClassificationIndexPage");
const classificationWorks = () => import("./classifications/ClassificationWorksPage");
const personProfile = () => import("./personnes/MediathequePersonProfilePage");

export default {
  "/espace/mediatheques/acteurs/detail/:id": catalogue(personProfile),
  "/espace/mediatheques/acteurs": catalogue(() => import("./personnes/MediathequePeoplePage")),
  "/espace/mediatheques/catalogue-prive/:entityType/:entityId": () => import("./lecture/PrivateCatalogueWorkPage"),
  "/espace/mediatheques/catalogue-prive/demandes": () => import("./lecture/PrivateCatalogueRequestsPage"),
  "/espace/mediatheques/catalogue-prive": () => import("./lecture/PrivateCatalogueHomePage"),
  "/espace/mediatheques/catalogue-prive/selection": () => import("./lecture/PrivateCatalogueSelectionPage"),
  "/espace/mediatheques/catalogues/detail/:groupe/:id": () => import("./oeuvre/CatalogueWorkDetailPage"),
  "/espace/mediatheques/catalogues": catalogue(() => import("./accueil/CatalogueHomePage")),
  "/espace/mediatheques/companies/:nom": catalogue(classificationWorks),
  "/espace/mediatheques/companies": catalogue(classifications),
  "/espace/mediatheques/createurs/detail/:id": catalogue(personProfile),
  "/espace/mediatheques/dashboard": () => import("./ordinateurs/DashboardMediathequePage"),
  "/espace/mediatheques/demandes": () => import("./demandes/MediathequeRequestsPage"),
  "/espace/mediatheques/episodes/detail/:id": () => import("./oeuvre/EpisodeRedirectPage"),
  "/espace/mediatheques/genres/:genre": catalogue(classificationWorks),
  "/espace/mediatheques/genres": catalogue(classifications),
  "/espace/mediatheques/groupes/:groupe": catalogue(classificationWorks),
  "/espace/mediatheques/groupes": catalogue(classifications),
  "/espace/mediatheques/lecteurs": () => import("./lecteurs/MediathequeReadersPage"),
  "/espace/mediatheques/logiciels/:deviceId": () => import("./ordinateurs/MediathequeDevicePage"),
  "/espace/mediatheques/logiciels": () => import("./ordinateurs/MediathequeDevicesPage"),
  "/espace/mediatheques/messenger": () => import("./messenger/MediathequeMessengerPage"),
  ...(import.meta.env.MODE !== "production" && {
    "/espace/mediatheques/messenger/autorisation": () => import("./messenger/SimulatedAuthorizationPage"),
  }),
  "/espace/mediatheques": catalogue(() => import("./accueil/MediathequeHomePage")),
  "/espace/mediatheques/pays/:pays": catalogue(classificationWorks),
  "/espace/mediatheques/pays": catalogue(classifications),
  "/espace/mediatheques/plateformes/:nom": catalogue(classificationWorks),
  "/espace/mediatheques/plateformes": catalogue(classifications),
  "/espace/mediatheques/recherche/:query": catalogue(() => import("./recherche/CatalogueSearchPage")),
  "/espace/mediatheques/transferts": () => import("./transferts/TransfersPage"),
} satisfies ModulePages<"mediatheques">;
