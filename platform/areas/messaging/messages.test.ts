/*
 * Runs the messaging features through the same API clients the screens use, against a platform
 * started for each test. A test signs in with platform.become, calls the clients, and switches
 * person to see the other side; live events are caught over connections opened beforehand. One
 * table checks that reads find something and another that forbidden calls are refused, while the
 * tests between them follow whole courses of action. Ids written as numbers refer to the demo
 * data, so changing that data can break tests here.
 */
import { demo } from "@platform/core/demo";
import { type Login, nextEvent, startTestPlatform, type TestPlatform } from "@tests/helpers/platformClient";
import { beforeEach, expect, test, vi } from "vitest";
import { type CommunicationsScope, communicationsApi } from "@/messaging/api/communicationsApi";
import { messagesApi } from "@/messaging/api/messagesApi";
import { messagesInboxApi } from "@/messaging/api/messagesInboxApi";
import { publicEspacesApi } from "@/messaging/api/publicEspacesApi";
import { serviceClientDispatcherApi } from "@/messaging/api/serviceClientDispatcherApi";
import { serviceClientSatisfactionApi } from "@/messaging/api/serviceClientSatisfactionApi";
import { notificationsApi } from "@/messaging/notifications/notificationsApi";
import { parseMessageNewEvent, parseMessageNotifyEvent } from "@/messaging/records/messages";
import type { Notification } from "@/messaging/records/notifications";
import { agentEmail, demoSurveyToken } from "./serviceClient/serviceClient.demo";

let platform: TestPlatform;
// Each test gets its own platform, so messages sent or requests answered in one don’t shift the
// counts and ids another relies on.
beforeEach(async () => {
  platform = await startTestPlatform();
});

const [lalao, faly] = [agentEmail("lalao"), agentEmail("faly")];

const anyTicket = { queue: "all", search: "", limit: 50, offset: 0 };
/**
 * Kept apart from the paging so that a test can spread both and then override one filter, as the
 * supervisor’s test does with the mailbox.
 */
const noFilter = { mailbox: null, status: null, priority: null, assignedUtilisateurId: null };

/**
 * Macro actions that change nothing; a variant spreads them and sets only what it is about.
 */
const noActions = { status: null, priority: null, assignedUtilisateurId: null, tags: [], resolve: false };

// Each row holds who reads, a label for the test’s title, and the read itself. The read is wrapped
// in a function because it may run only after the login has been set; null stands for a visitor
// who isn’t signed in.
test.each<[Login | null, string, () => Promise<unknown>]>([
  ["hanta", "notifications", () => notificationsApi.fetchNotifications(0)],
  ["hanta", "a notification", () => notificationsApi.fetchNotification(1)],
  ["hanta", "counts of notifications", notificationsApi.fetchNotificationCounts],
  ["hanta", "conversations", messagesApi.listConversations],
  ["hanta", "a page of conversations", () => messagesInboxApi.conversationPage(2, 1)],
  ["hanta", "the summary of a conversation", () => messagesInboxApi.conversationSummary(3)],
  ["hanta", "the count of unread messages", messagesInboxApi.unreadCount],
  ["hanta", "messages", () => messagesApi.listConversationMessages(1)],
  ["hanta", "contacts", messagesApi.listContacts],
  ["hanta", "people", () => messagesApi.searchMessageContacts("ra", 20)],
  ["hanta", "contact requests", () => messagesApi.listMessageContactRequests("in", "pending")],
  ["hanta", "own conversations of all channels", () => communicationsApi.list("personal", 0, "", null)],
  ["hanta", "a workspace's conversations", () => communicationsApi.list("espace", 0, "voahirana", "facebook")],
  ["hanta", "a conversation with a customer", () => communicationsApi.summary("espace", 5)],
  ["hanta", "a customer's messages", () => communicationsApi.messages("espace", 5)],
  ["hanta", "conversations in workspaces", communicationsApi.espaceHistory],
  ["hanta", "invitations", communicationsApi.invitations],
  ["hanta", "people to write to", () => communicationsApi.contacts("solo")],
  ["hanta", "public workspaces", () => communicationsApi.spaces("café")],
  ["hanta", "a public workspace", () => publicEspacesApi.profile(2)],
  ["hanta", "no access to the desk", messagesApi.getServiceClientAccess],
  [lalao, "the desk at a glance", messagesApi.getServiceClientOverview],
  [lalao, "tickets", () => messagesApi.listServiceClientConversations({ ...anyTicket, ...noFilter })],
  [lalao, "a ticket's messages", () => messagesApi.listServiceClientConversationMessages(7)],
  [lalao, "a ticket's orders", () => messagesApi.getServiceClientMacroContext(7)],
  [lalao, "agents", () => messagesApi.listServiceClientAssignees("support")],
  [lalao, "macros", () => messagesApi.listServiceClientMacros({ search: "", scope: null, conversationId: null })],
  [lalao, "staff", () => messagesApi.listServiceClientAdminUtilisateurs("")],
  [lalao, "permissions", messagesApi.listServiceClientPermissionCatalog],
  [lalao, "an offer", serviceClientDispatcherApi.getCurrentOffer],
  [lalao, "metrics", () => serviceClientSatisfactionApi.getMetrics("team", 7)],
  [null, "a survey", () => serviceClientSatisfactionApi.getSatisfaction(demoSurveyToken)],
])("%s reads %s", async (name, _what, read) => {
  platform.become(name);
  const answer = await read();
  expect(answer).toBeTruthy();
  // An empty list is truthy, so it needs a check of its own: a route that answers but finds none
  // of the demo data must fail. An object holding an empty list would still pass.
  expect(answer).not.toEqual([]);
});

test("a message reaches the other person at once, is kept once, and reading it clears the count", async () => {
  const mamy = await platform.become("mamy").connect();
  // Conversation 2 is between hanta and mamy, conversation 1 between hanta and tiana, so only the
  // first is open to this connection.
  mamy.emit("conversations:join", [2, 1]);
  // The count before sending is read and not assumed, so the test holds whatever the demo leaves
  // unread.
  const { unreadCount } = await messagesInboxApi.conversationSummary(2);
  // Listening starts before anything is sent; an event that arrived earlier would be missed and
  // the wait would never end well.
  const arrivals = Promise.all([nextEvent(mamy, "message:notify"), nextEvent(mamy, "message:new")]);
  const strangers = vi.fn();
  // Counts every new message that reaches mamy. Three sends follow, but the repeat is no new
  // message and the one in conversation 1 isn’t hers, which leaves one.
  mamy.on("message:new", strangers);

  platform.become("hanta");
  const requestId = crypto.randomUUID();
  const sent = await communicationsApi.send("personal", 2, "<b>Merci</b> pour les photos", requestId);
  // The same request id in the same conversation gives back the message already stored, so a
  // client may send again after a lost answer.
  expect(await communicationsApi.send("personal", 2, "<b>Merci</b> pour les photos", requestId)).toEqual(sent);
  // The request id counts within its conversation only: here it makes a second message, with a
  // higher id.
  const elsewhere = await communicationsApi.send("personal", 1, "<b>Merci</b> pour les photos", requestId);
  expect(elsewhere.messageId).toBeGreaterThan(sent.messageId);

  const [notified, arrived] = await arrivals;
  // Both events must carry exactly the message the sender got back; message:notify adds the
  // conversation it belongs to.
  expect(parseMessageNotifyEvent(notified)).toEqual({ conversationId: 2, message: sent });
  expect(parseMessageNewEvent(arrived)).toEqual({ message: sent });

  platform.become("mamy");
  expect(await messagesInboxApi.conversationSummary(2)).toMatchObject({ unreadCount: unreadCount + 1 });
  // Set up before the messages are fetched, because fetching them is what marks the conversation
  // as read. No separate call for that is made.
  const cleared = nextEvent(mamy, "message:read");
  expect(await communicationsApi.messages("personal", 2)).toContainEqual(sent);
  expect(await cleared).toEqual({ conversationId: 2 });
  expect(await messagesInboxApi.conversationSummary(2)).toMatchObject({ unreadCount: 0 });
  // The conversation between the two others isn't Mamy's to join.
  expect(strangers).toHaveBeenCalledTimes(1);
});

test("only the messages of a group and the e-mails to a customer name their author", async () => {
  // Gathering the names in a set makes one exception visible: a single unnamed message in the
  // group would add null to its set and fail the comparison.
  const namesIn = async (scope: CommunicationsScope, conversationId: number) =>
    new Set((await communicationsApi.messages(scope, conversationId)).map((message) => message.externalDisplayName));
  platform.become("hanta");
  expect([await namesIn("personal", 1), await namesIn("personal", 3), await namesIn("espace", 5)]).toEqual([
    new Set([null]),
    new Set(["Noro Razafy", "Mamy Andria", "Tiana Rabe", "Hanta Rakoto"]),
    new Set(["Hôtel Tanà Fleuri", "Hanta Rakoto"]),
  ]);
});

test("a conversation is read in pages, from its end", async () => {
  platform.become("tiana");
  // One more than a page holds. The messages are sent one after the other to fix their order, and
  // each has its own request id, as a repeated one would only return the earlier message.
  for (let count = 1; count <= 51; count++) await communicationsApi.send("personal", 1, `Ligne ${count}`, `r${count}`);
  const newest = await communicationsApi.messages("personal", 1);
  // A page holds the latest 50 with the oldest of them first, so of 51 new lines it runs from 2 to
  // 51.
  expect([newest.length, newest[0]?.content, newest.at(-1)?.content]).toEqual([50, "Ligne 2", "Ligne 51"]);
  // The id of the oldest message shown is where the next page ends, itself left out. Only the last
  // entry is checked, because the demo’s own messages come before "Ligne 1".
  const older = await communicationsApi.messages("personal", 1, newest[0]?.messageId);
  expect(older.at(-1)?.content).toBe("Ligne 1");
});

test("a person asks another for contact, who hears of it and accepts; then they can write to each other", async () => {
  // Connected from the start, as solo is the one who must hear of the answer further down.
  const solo = await platform.become("solo").connect();
  await expect(communicationsApi.startPersonal(4)).rejects.toThrow("n’est pas encore dans vos contacts");
  const request = await messagesApi.createMessageContactRequest({ cibleUtilisateurId: 4, message: null });
  // While the request waits, the e-mail field holds the name, so the asker doesn’t learn the
  // address.
  expect(request).toMatchObject({ cibleEmail: "Noro Razafy", cibleLabel: "Noro Razafy" });
  // This goes through the other set of routes and must still run into the request made above.
  await expect(communicationsApi.invite(4)).rejects.toThrow("Une demande attend déjà");

  // Noro signs in with a second factor; Hanta stands for those who aren't concerned.
  platform.become("hanta");
  // The request was made to Noro, so nobody else may answer it.
  await expect(messagesApi.respondMessageContactRequest(request.demandeContactId, { accept: true })).rejects.toThrow();
  // This is the request from solo that the demo leaves open for hanta.
  const [waiting] = await messagesApi.listMessageContactRequests("in", "pending");
  // Both waits start before the answer is given. Their results keep this order, so the
  // notification is at index 1.
  const news = Promise.all([nextEvent(solo, "contact:changed"), nextEvent(solo, "notification:changed")]);
  const id = waiting?.demandeContactId ?? 0;
  expect(await messagesApi.respondMessageContactRequest(id, { accept: true })).toMatchObject({ status: "accepted" });
  expect((await news)[1]).toMatchObject({ typeCode: "contactRequestAccepted" });
  const { conversationId } = await messagesApi.createDirectConversation(5);
  // Opening a conversation with the same person by the other route must find the existing one and
  // not start a second.
  expect(await communicationsApi.startPersonal(5)).toEqual({ conversationId });
  const metadata = { integrationCode: "mediathequesToMessages" };
  await messagesApi.sendConversationMessage({ conversationId, content: "Bonjour Solo", metadata });

  platform.become("solo");
  // The expected array has one entry, so this also proves that the new conversation holds a single
  // message, with its metadata intact.
  expect(await messagesApi.listConversationMessages(conversationId)).toMatchObject([{ metadata }]);
  expect(await messagesApi.markConversationRead(conversationId)).toEqual({ success: true });
  expect(await messagesInboxApi.unreadCount()).toEqual({ unreadCount: 0 });
});

test("who has refused a person is asked again by them after a week", async () => {
  platform.become("solo");
  await communicationsApi.invite(3);
  platform.become("mamy");
  // Both conditions are needed: tiana’s accepted request to mamy in the demo is incoming too, but
  // no longer waits for an answer.
  const invitation = (await communicationsApi.invitations()).find(
    ({ incoming, status }) => incoming && status === "pending",
  );
  await communicationsApi.respond(invitation?.id ?? 0, false);
  // Person 5 is solo. Once refused, the request is gone from the list altogether, not shown with
  // another status.
  expect((await communicationsApi.invitations()).some(({ utilisateurId }) => utilisateurId === 5)).toBe(false);

  platform.become("solo");
  await expect(communicationsApi.invite(3)).rejects.toThrow("Attendez une semaine");
  // Eight days ahead passes the seven that must lie between a refusal and the next request. Only
  // Date is faked; with timers faked as well, whatever waits on one would hang.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 8 * 24 * 60 * 60_000 });
  platform.become("solo");
  await communicationsApi.invite(3);
});

test("each change of a notification is followed by its event", async () => {
  const hanta = await platform.become("hanta").connect();
  const { total, unread } = await notificationsApi.fetchNotificationCounts();
  // The change is already under way when it is passed in. The listener is still in time, because
  // no answer can be handled before this function first awaits; an await placed above it would
  // break that.
  const after = async (change: Promise<void>) => {
    const event = nextEvent(hanta, "notification:changed");
    await change;
    return [await event, await notificationsApi.fetchNotificationCounts()];
  };
  // These steps build on each other: one fewer unread, back to the first count, none unread, and
  // then one fewer in total. Notification 6 must be unread at the start for the first to hold.
  expect(await after(notificationsApi.markRead(6))).toEqual([{ allRead: false }, { total, unread: unread - 1 }]);
  expect(await after(notificationsApi.markUnread(6))).toMatchObject([{ notificationId: 6, lu: false }, { unread }]);
  expect(await after(notificationsApi.markAllRead())).toEqual([{ allRead: true }, { total, unread: 0 }]);
  expect(await after(notificationsApi.remove(6))).toEqual([{ deleted: 6 }, { total: total - 1, unread: 0 }]);
  // A removed notification is refused, not silently accepted.
  await expect(notificationsApi.markRead(6)).rejects.toThrow("Cette notification n’existe plus.");
});

test("a workspace’s notification names its workspace", async () => {
  const all: Notification[] = await platform.signIn("hanta").call("GET /notifications");
  // Order and number both count in the comparison: two notifications of the first workspace, then
  // one of the second.
  const espaceIds = all.filter(({ portee }) => portee === "espace").map(({ data }) => data.espaceId);
  expect(espaceIds).toEqual([demo.epicerie, demo.epicerie, demo.cafe]);
});

test("the media library's assistant answers its reader, and nobody else writes in their place", async () => {
  const hanta = await platform.become("hanta", demo.cafe).connect();
  await publicEspacesApi.associate(demo.cafe);
  const { conversationId } = await communicationsApi.startAssistant(demo.cafe, null);
  // The assistant’s answer comes as an event of its own, so listening starts before the question
  // is sent.
  const answer = nextEvent(hanta, "message:notify");
  const question = await communicationsApi.send("personal", conversationId, "Et des dessins animés ?", "r1");
  // Sending returns before there is an answer, and the question is marked as queued until then.
  expect(question.deliveryStatus).toBe("queued");
  expect(parseMessageNotifyEvent(await answer).message.kind).toBe("assistant");

  platform.become("tiana", demo.cafe);
  // Seen from the workspace, the conversation carries the reader’s name as its title and is marked
  // as closed to replies.
  expect(await communicationsApi.summary("espace", conversationId)).toMatchObject({
    title: "Hanta Rakoto",
    assistant: true,
    canReply: false,
  });
  // The flag alone only informs the screen; this makes sure that sending is refused as well.
  await expect(communicationsApi.send("espace", conversationId, "Bonjour", "r2")).rejects.toThrow("pas y répondre");
});

// The steps depend on their order: the offer must be accepted to get the conversation, and the
// request resolved before its survey is looked up in the outbox.
test("an agent takes a customer's request and answers it; the customer says once what they think of it", async () => {
  platform.become(faly);
  const offer = await serviceClientDispatcherApi.getCurrentOffer();
  const { conversationId } = await serviceClientDispatcherApi.acceptOffer(offer?.offerId ?? "");
  await serviceClientDispatcherApi.setConversationStatus(conversationId, "open");
  await messagesApi.addServiceClientInternalNote(conversationId, { content: "Même panne que lundi" });
  await messagesApi.replyToServiceClientConversation(conversationId, { content: "Bonjour, c’est réparé." });
  await messagesApi.markServiceClientConversationRead(conversationId);
  // Closing by this route must fail for the agent, while resolving through the dispatcher just
  // below goes through.
  await expect(
    messagesApi.updateServiceClientConversationStatus(conversationId, { status: "closed" }),
  ).rejects.toThrow();
  await serviceClientDispatcherApi.resolveConversation(conversationId);

  // The address is read from the first mail sent in this test, which is taken to be the one to the
  // customer.
  const [customer = ""] = platform.outbox.all().map(({ to }) => to);
  // The link ends the mail’s text, and its last part is a token of 64 letters, digits, underscores
  // or hyphens.
  const survey = platform.outbox.lastTo(customer)?.text.match(/satisfaction\/([\w-]{64})$/)?.[1] ?? "";
  // The customer has no login here; the token from the mail is all that ties the opinion to the
  // request.
  platform.become(null);
  const opinion = { score: 5, reason: null, comment: null };
  expect(await serviceClientSatisfactionApi.submitSatisfaction(survey, opinion)).toEqual({ submitted: true });
  await expect(serviceClientSatisfactionApi.submitSatisfaction(survey, opinion)).rejects.toThrow(
    "déjà donné votre avis",
  );
});

test("a supervisor hands out a request, prepares an answer and invites a colleague", async () => {
  platform.become(lalao);
  const tickets = await messagesApi.listServiceClientConversations({ ...anyTicket, ...noFilter, mailbox: "support" });
  const { conversationId } = tickets[0] ?? { conversationId: 0 };
  const [agent] = await messagesApi.listServiceClientAssignees("support");
  const assignment = { assignedUtilisateurId: agent?.utilisateurId ?? null };
  // The answer must name the agent just chosen, which shows that the assignment was stored and not
  // merely accepted.
  expect(await messagesApi.assignServiceClientConversation(conversationId, assignment)).toMatchObject(assignment);
  // Set before the macro is applied, so that the check below can show the macro leaves it alone.
  await messagesApi.updateServiceClientConversationPriority(conversationId, { priority: "high" });

  const form = { name: "Merci", category: "Fin", scope: "team", teamMailbox: "support" };
  const variants = [{ name: "Court", content: "Merci {client} !", actions: { ...noActions, tags: ["merci"] } }];
  const { macroId } = await messagesApi.createServiceClientMacro({ ...form, variants });
  await messagesApi.updateServiceClientMacro(macroId, { ...form, name: "Remerciement", variants });
  const rendered = await messagesApi.renderServiceClientMacroVariant(macroId, 1, { conversationId });
  expect(rendered.content).toMatch(/^Merci \S+ .*!$/);
  const { conversation } = await messagesApi.applyServiceClientMacroActions(macroId, 1, { conversationId });
  // The macro’s null priority means no change, so "high" stays. The tags need only include the new
  // one, since the ticket may have had others.
  expect(conversation).toMatchObject({ priority: "high", tags: expect.arrayContaining(["merci"]) });
  await messagesApi.deleteServiceClientMacro(macroId);

  const email = "vola@example.test";
  const roles = ["serviceClientConseiller"];
  const invited = await messagesApi.createServiceClientStaff({ email, nom: "Ranaivo", prenom: "Vola", roles });
  await messagesApi.resendServiceClientStaffInvitation(invited.utilisateurId);
  // Read after the second mail has gone out, so this is the token of the latest invitation:
  // whatever follows the last slash of the text.
  const link = platform.outbox.lastTo(email)?.text.split("/").at(-1) ?? "";
  // Looking at the invitation needs to work before it is accepted, and doesn’t use it up: the next
  // call still accepts it.
  expect(await messagesApi.getServiceClientStaffInvitation(link)).toMatchObject({ email, prenom: "Vola" });
  await messagesApi.acceptServiceClientStaffInvitation({ token: link, motDePasse: "Un-mot-2-passe" });
  await messagesApi.updateServiceClientUtilisateurAccess(invited.utilisateurId, { roles, permissions: [] });
  // Ending the access leaves the history alone, and the invitation still counts as accepted.
  const disabled = await messagesApi.updateServiceClientStaffStatus(invited.utilisateurId, { staffStatus: "disabled" });
  expect(disabled).toMatchObject({ staffStatus: "disabled", invitation: { status: "accepted" } });
});

test("a supervisor whose access has ended can't give it back to themselves", async () => {
  platform.become(lalao);
  // The id is fetched while the access still lasts, as it is needed for both calls below.
  const { utilisateurId } = await messagesApi.getServiceClientAccess();
  // Ending one’s own access is allowed and must succeed; only the way back is closed, since it
  // takes the very right just given up.
  await messagesApi.updateServiceClientStaffStatus(utilisateurId, { staffStatus: "disabled" });
  await expect(messagesApi.updateServiceClientStaffStatus(utilisateurId, { staffStatus: "active" })).rejects.toThrow();
});

// Each row is a login, what it must not do, and the attempt, which runs only after that login is
// set. Both table tests share this shape.
test.each<[Login | null, string, () => Promise<unknown>]>([
  ["solo", "read other people's messages", () => messagesApi.listConversationMessages(1)],
  ["solo", "write into other people's conversation", () => communicationsApi.send("personal", 1, "Bonjour", "r1")],
  ["solo", "see a workspace's conversations", () => communicationsApi.list("espace", 0, "", null)],
  ["mamy", "read a colleague's notification", () => notificationsApi.fetchNotification(1)],
  ["hanta", "see the tickets of the service desk", messagesApi.getServiceClientOverview],
  [faly, "decide who works at the desk", () => messagesApi.listServiceClientAdminUtilisateurs("")],
])("%s can't %s", async (name, _what, attempt) => {
  platform.become(name);
  // The status must be 403 or higher, so a refusal as forbidden or as not found passes, while 400
  // for bad input or 401 for a missing login fails. Otherwise a badly written attempt could look
  // like a proper refusal.
  await expect(attempt()).rejects.toMatchObject({ name: "ApiHttpError", status: expect.toSatisfy((s) => s >= 403) });
});
