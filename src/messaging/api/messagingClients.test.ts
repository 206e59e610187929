/*
 * Checks the messaging clients at the border to the network, with a stubbed platform that records
 * requests. One table fixes the exact path each call asks for; the other gives bad arguments and
 * expects an error with no request recorded. Together they protect the URL format and the rule
 * that checks come before sending.
 */
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { expect, test } from "vitest";
import { clearActiveEspaceId } from "@/core/api/activeEspace";
import { communicationsApi } from "./communicationsApi";
import { messagesApi } from "./messagesApi";
import { messagesInboxApi } from "./messagesInboxApi";
import { serviceClientDispatcherApi } from "./serviceClientDispatcherApi";
import { serviceClientSatisfactionApi } from "./serviceClientSatisfactionApi";

/**
 * Passes the offer check because that accepts hexadecimal digits in either case and doesn't ask
 * for hyphens at set places.
 */
const offerId = "A".repeat(36);

// The rows hold edge cases: an empty search stays as `search=`, a null channel adds nothing, "riz
// & sel" is escaped, and 255 letters with limit 50 are the largest search allowed.
test.each<[string, () => Promise<unknown>]>([
  ["/api/messages/communications/personal?offset=200&search=", () => communicationsApi.list("personal", 200, "", null)],
  [
    "/api/messages/communications/personal?offset=0&search=riz%20%26%20sel&channel=email",
    () => communicationsApi.list("personal", 0, "riz & sel", "email"),
  ],
  ["/api/messages/communications/personal/5", () => communicationsApi.messages("personal", 5)],
  ["/api/messages/communications/personal/5?before=812", () => communicationsApi.messages("personal", 5, 812)],
  [
    `/api/messages/contacts/search?q=${"a".repeat(255)}&limit=50`,
    () => messagesApi.searchMessageContacts("a".repeat(255), 50),
  ],
  ["/api/messages/conversations-page?limit=10&offset=20", () => messagesInboxApi.conversationPage(10, 20)],
  [
    `/api/messages/service-client/dispatcher/offers/${offerId}/accept`,
    () => serviceClientDispatcherApi.acceptOffer(offerId),
  ],
])("asks %s", async (path, request) => {
  // Each answer is null, which a parser may refuse. That rejection is swallowed, since only the
  // recorded path matters here.
  const requests = stubPlatform(() => success(null));
  await request().catch(() => {});
  expect(requests.map(pathOf)).toEqual([path]);
});

// Most rows sit just past a limit: 51 of 50, or 1,001 of 1,000. The satisfaction token has the
// right length of 64 and fails only for its final dot; the macro row has two bad ids and fixes
// which one is named.
test.each<[string, () => Promise<unknown>]>([
  ["La recherche de contacts doit contenir entre 1 et 255", () => messagesApi.searchMessageContacts("  ", 20)],
  ["La limite de recherche doit être comprise", () => messagesApi.searchMessageContacts("ana", 51)],
  [
    "Le message de la demande de contact doit contenir",
    () => messagesApi.createMessageContactRequest({ cibleUtilisateurId: 2, message: "a".repeat(1001) }),
  ],
  ["cibleUtilisateurId doit être un entier positif.", () => messagesApi.createDirectConversation(0)],
  [
    "Le contenu du message est obligatoire.",
    () => messagesApi.sendConversationMessage({ conversationId: 1, content: " ", metadata: null }),
  ],
  ["macroVariantId doit être", () => messagesApi.renderServiceClientMacroVariant(0, 0, {})],
  ["La limite de conversations doit être", () => messagesInboxApi.conversationPage(51, 0)],
  ["L’identifiant de l’offre", () => serviceClientDispatcherApi.acceptOffer("g".repeat(36))],
  ["La conversation Service client est invalide.", () => serviceClientDispatcherApi.resolveConversation(1.5)],
  ["Le token de satisfaction", () => serviceClientSatisfactionApi.getSatisfaction(`${"a".repeat(63)}.`)],
  ["Le contexte espace actif est obligatoire", () => communicationsApi.summary("espace", 1)],
])("%s… stops a request before it is sent", async (message, request) => {
  // The last row needs this: without an active workspace, the "espace" scope has to fail. Clearing
  // it for every row keeps the rows independent of their order.
  clearActiveEspaceId();
  const requests = stubPlatform(() => success(null));
  await expect(request()).rejects.toThrow(message);
  // A rejection alone could also come from parsing the null answer; the empty list proves that
  // nothing was sent.
  expect(requests).toEqual([]);
});
