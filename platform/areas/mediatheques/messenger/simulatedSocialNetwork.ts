import { espaceOrigin } from "@platform/core/platformDomain";
import type { MessengerPageLink } from "@/modules/mediatheques/records/messengerPage";

type NetworkPage = Pick<MessengerPageLink, "pageId" | "pageName" | "profile">;

/** The Pages that everybody manages on the simulated social network. */
export const managedPages: NetworkPage[] = [
  {
    pageId: "104200000000001",
    pageName: "Café Réseau",
    profile: {
      category: "Café et médiathèque",
      about: "Un café, des films et une connexion qui tient la route, à Antsahavola.",
      link: "https://www.facebook.com/104200000000001",
    },
  },
  { pageId: "104200000000002", pageName: "Ciné-club d’Antsahavola", profile: null },
];

/** Where a person lets the platform see their Pages: the application draws this page itself, in a local build. */
export const authorizationUrlFor = (sousDomaine: string, selectionId: string) =>
  `${espaceOrigin(sousDomaine)}/espace/mediatheques/messenger/autorisation?selectionId=${selectionId}`;
