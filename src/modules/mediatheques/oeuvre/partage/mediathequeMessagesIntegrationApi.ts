/*
 * Reads and switches the person's integration between the media library and messages, and posts a
 * work into a conversation. The first two calls go through the user's client and pick one entry
 * out of the parsed integrations; sharing goes through the active workspace's request.
 */
import { activeEspaceRequest } from "@/core/api/activeEspace";
import { create, read, update } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { parseModuleIntegrations } from "@/core/records/moduleIntegrations";
import { requirePositiveId } from "@/messaging/api/requirePositiveId";
import { parseMessage } from "@/messaging/records/messages";
import type { MediathequeEntityType } from "../../records/catalogue";

const code = "mediathequesToMessages";
const integrations = "/utilisateurs/me/integrations";

const findIntegration = (data: unknown) => {
  const integration = parseModuleIntegrations(data).find(({ codeIntegration }) => codeIntegration === code);
  // An absent entry differs from an inactive one: it rejects the request's promise instead of
  // passing for "off".
  if (!integration) throw new Error("L’intégration Médiathèques vers Messages est absente.");
  return integration;
};

/** The person's own link between the media library and their messages. */
export const mediathequeMessagesIntegrationApi = Object.freeze({
  getMessagesIntegrationStatus: () => utilisateurClient.request(integrations, read).then(findIntegration),
  setMessagesIntegrationActive: (active: boolean) =>
    utilisateurClient.request(`${integrations}/${code}`, update({ active })).then(findIntegration),
  shareCatalogueInMessages: async (
    entityType: MediathequeEntityType,
    entityId: number,
    { conversationId }: { conversationId: number },
  ) => {
    // Both ids are checked before a request is made. As the function is async, a throw here
    // reaches the caller as a rejection.
    requirePositiveId("entityId", entityId);
    requirePositiveId("conversationId", conversationId);
    const path = `/api/mediatheques/catalogues/${entityType}/${entityId}/messages`;
    return parseMessage(await activeEspaceRequest(path, create({ conversationId })));
  },
});
