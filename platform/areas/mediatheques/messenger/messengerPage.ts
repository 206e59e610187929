/*
 * Connects a library to one Page in three steps, and shows or removes that connection. Connecting
 * opens a short-lived selection and returns the address where the person gives access. Listing the
 * Pages and choosing one both need the id of that selection, which is bound to the workspace and
 * the user who opened it. Choosing a Page replaces the link that the workspace had.
 */
import type { Area, RouteContext } from "@platform/core/area";
import { ticketsOf } from "@platform/core/auth/tickets";
import { invalidField, orRefuse } from "@platform/core/refusal";
import type { EspaceCaller } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { inDays, now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import type { MessengerPageLink, MessengerPageStatus } from "@/modules/mediatheques/records/messengerPage";
import { staffScope } from "../scopes";
import { authorizationUrlFor, managedPages } from "./simulatedSocialNetwork";

/** The Page through which a library's readers reach it in Messenger. */
type StoredPageLink = MessengerPageLink & { messengerPageId: number; espaceId: number };
/**
 * A workspace has one link at most, because a new choice removes what is there before it adds its
 * own. The status route relies on this when it reads just the first.
 */
const messengerPages = collection<StoredPageLink>()("messengerPages", "messengerPageId");

/** A choice among a person's Pages, which only they may make, for this workspace. */
const selections = ticketsOf<{ espaceId: number; utilisateurId: number }>("messengerPageSelection", 15);

const selectInput = v.object({ selectionId: v.string(), pageId: v.string() });

/** Links the library to a Page of the social network. */
export const messengerPage: Area = ({ get, post, remove }) => {
  const root = "/api/mediatheques/management/page";

  get(root, staffScope, ({ own }): MessengerPageStatus => {
    const link = own(messengerPages).all()[0];
    if (!link) return { status: "none" };
    // The two ids serve storage alone and are taken out, so a field added to the stored link later
    // will reach the client unless it is taken out here too.
    const { messengerPageId, espaceId, ...shown } = link;
    return shown;
  });

  post(
    `${root}/connect`,
    staffScope,
    ({ store, espace: { espaceId, sousDomaine }, utilisateur: { utilisateurId } }) => {
      // The key travels in the authorization address as selectionId and comes back with the next
      // two requests.
      const { key } = selections.open(store, { espaceId, utilisateurId });
      return { authorizationUrl: authorizationUrlFor(sousDomaine, key) };
    },
  );

  get(`${root}/options`, staffScope, (context) => {
    requireSelection(context, context.query.selectionId);
    return { pages: managedPages.map(({ pageId, pageName }) => ({ pageId, pageName })) };
  });

  post(`${root}/select`, staffScope, (context) => {
    const { selectionId, pageId } = parseInput(selectInput, context.body);
    requireSelection(context, selectionId);
    // The client sends just an id. The name and the profile that get stored come from the list, so
    // a request can't make them up.
    const page = managedPages.find((managed) => managed.pageId === pageId);
    if (!page) throw invalidField("pageId", "Choisissez une Page de la liste.");
    // Runs after both checks, so that a refused choice keeps the current link, and before the add,
    // so that two links never stand side by side.
    unlink(context);
    context.own(messengerPages).add({
      ...page,
      status: "connected",
      messengerEnabled: true,
      webhookSubscribed: true,
      tokenExpiresAt: inDays(60),
      connectedAt: now(),
    });
  });

  remove(root, staffScope, unlink);
};

const unlink = ({ own }: EspaceCaller) => {
  // A workspace without a link goes through no turn of the loop, so removing twice is harmless.
  for (const { messengerPageId } of own(messengerPages).all()) own(messengerPages).remove(messengerPageId);
};

/** The choice stays open until it expires, so that a request whose answer was lost can be sent again. */
const requireSelection = ({ store, own, utilisateur }: RouteContext & EspaceCaller, selectionId?: string) => {
  const selection = selections.find(store, selectionId)?.content;
  // An unknown or expired selection makes the first comparison false, and the second is then not
  // evaluated. Someone else's selection is refused with the same message.
  const isOwn = selection?.espaceId === own.espaceId && selection.utilisateurId === utilisateur.utilisateurId;
  orRefuse(isOwn || null, "Ce choix de Page a expiré. Connectez-vous de nouveau à Facebook.");
};
