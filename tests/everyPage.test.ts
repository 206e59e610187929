import { routes } from "@/routing/routes";
import { testEveryPage } from "./helpers/testEveryPage";

const pagesLike = (pattern: RegExp) =>
  Object.fromEntries(routes.filter(({ path }) => pattern.test(path)).map(({ path, page }) => [path, page]));

// Each module does the same for its own pages, in its own journey.
testEveryPage("the account", pagesLike(/^\/comptes\/(?!wireguard)/), {
  sousDomaine: null,
  examples: { "/comptes/messages/*": "/comptes/messages" },
  redirects: { "/comptes/dashboard": "/comptes/profil", "/comptes/mediatheques/espaces/1": "/comptes/espaces/1" },
});
testEveryPage("the WireGuard console", pagesLike(/^\/comptes\/wireguard/), { sousDomaine: "cafe-reseau" });
testEveryPage("a workspace", pagesLike(/^\/espace[^*]*(?<!:module)$/), {
  redirects: {
    "/espace/dashboard": "/espace/dashboard/comptabilite",
    "/espace/messages": "/espace/messages/listes-messages",
  },
});
