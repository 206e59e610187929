/*
 * Shares a work into one of a person's conversations, and lets that person switch such sharing on
 * or off. The state of the integration is computed afresh from memberships, module settings and
 * the person's choice, and serves both the settings routes and the check before a share. A share
 * that passes becomes a message with a title as its text and a catalogue path in its metadata,
 * which goes out through sendMessage.
 */
import { membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { flag } from "@platform/core/http/inputs";
import { isModuleActive } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import * as v from "valibot";
import { parseInput, recordId } from "@/core/records/inputs";
import type { ModuleIntegration } from "@/core/records/moduleIntegrations";
import { findOwnConversation } from "../../messaging/messages";
import { sendMessage } from "../../messaging/messagesSending";
import { isIntegrationActive } from "../../workspace/modules/espaceModules";
import { integrations } from "../../workspace/modules/integrations";
import { fullTitleOf, type StoredWork } from "../catalogue/works";
import { staffScope } from "../scopes";
import { requireWork } from "./requireWork";

const code = "mediathequesToMessages";

/** Whether a person shares works into their messages. They do, until they switch it off. */
const choices = collection<{ utilisateurId: number; active: boolean }>()("mediathequeSharing", "utilisateurId");

const activationInput = v.object({ active: flag });
const shareInput = v.object({ conversationId: recordId() });

/** Works shared into a person's messages. */
export const messagesIntegration: Area = ({ get, post, patch }) => {
  get("/utilisateurs/me/integrations", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    listOwnIntegrations(store, utilisateurId),
  );
  patch(
    "/utilisateurs/me/integrations/mediathequesToMessages",
    userScope,
    ({ store, utilisateur: { utilisateurId }, body }) => {
      // The record is keyed by user, so a later choice replaces the earlier one. It is stored
      // before the list is computed, so that the answer already shows it.
      store(choices).put({ utilisateurId, ...parseInput(activationInput, body) });
      return listOwnIntegrations(store, utilisateurId);
    },
  );

  post("/api/mediatheques/catalogues/:entityType/:entityId/messages", staffScope, (context) => {
    const { store, utilisateur, params, body } = context;
    const work = requireWork(store, params);
    const { conversationId } = parseInput(shareInput, body);
    const conversation = findOwnConversation(store, utilisateur.utilisateurId, String(conversationId));
    // Both checks are needed. The list is active as soon as one of the person's workspaces has the
    // integration on, whereas this looks at the workspace from which they share. With the
    // integration on in A and off in B, a share from B is refused.
    const isOn = isIntegrationActive(context.own, code);
    if (!isOn || !listOwnIntegrations(store, utilisateur.utilisateurId).some(({ active }) => active))
      throw new Refusal(409, "invalidState", "Le partage de la médiathèque vers vos messages est désactivé.");
    const { content, cataloguePath } = describeInMessage(store, work);
    // The request's body held the conversation's id, so it is swapped for the text that
    // sendMessage is to read.
    return sendMessage({ ...context, body: { content } }, conversation, {
      metadata: { integrationCode: code, cataloguePath, espaceId: context.own.espaceId },
    });
  });
};

/** Messages link to films and series only: a season or an episode leads to its series. */
const describeInMessage = (store: Store, work: StoredWork) => {
  const { entityType, entityId, parentSerieId, anneeSortie } = work;
  // A work of 2019 called "Marée" reads "Marée (2019)", and the title stands alone when the year
  // isn't known.
  const title = fullTitleOf(store, work);
  // An episode 42 of series 7 gives "series/7". A series has no parent, so its own id is used.
  const link = entityType === "movie" ? `movies/${entityId}` : `series/${parentSerieId ?? entityId}`;
  return {
    content: anneeSortie ? `${title} (${anneeSortie})` : title,
    cataloguePath: `/mediatheques/catalogues/detail/${link}`,
  };
};

/** A person shares while one of their workspaces has the integration on. */
const listOwnIntegrations = (store: Store, utilisateurId: number): ModuleIntegration[] => {
  // Only active memberships count. A person who has none gets false from both searches below, and
  // so an inactive integration.
  const espaces = store
    .acrossEspaces(membres)
    .where({ utilisateurId, status: "active" })
    .map(({ espaceId }) => ownedBy(store, espaceId));
  const sourceActive = espaces.some((own) => isModuleActive(own, "mediatheques"));
  // The person's choice can switch sharing off but can't switch it on by itself: at least one
  // workspace must have it on as well. Somebody who never chose counts as true.
  const configuredActive =
    espaces.some((own) => isIntegrationActive(own, code)) && (store(choices).get(utilisateurId)?.active ?? true);
  const state = { sourceActive, targetActive: true, modulesActive: sourceActive, configuredActive };
  // The shared list supplies the description of the integration, and the person's state is laid
  // over it.
  return integrations
    .filter(({ codeIntegration }) => codeIntegration === code)
    .map((integration) => ({ ...integration, ...state, active: sourceActive && configuredActive }));
};
