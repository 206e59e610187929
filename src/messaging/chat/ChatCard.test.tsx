/*
 * Runs the chat card in a real browser page, against a fake transport and simulated socket events.
 * Most tests open a card on conversation 7, feed it through `receive` or a changed transport, and
 * look at what the log and the field show. They cover paging, live messages, authorship, the
 * sending queue, reloading and read state; the last test goes through the floating windows and the
 * stubbed platform instead. User 1 is the signed-in person throughout.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { UIProvider } from "@/ui/theme/UIProvider";
import type { Message } from "../records/messages";
import { FloatingChatWindows } from "../windows/FloatingChatWindows";
import { MessagesProvider } from "../windows/MessagesProvider";
import { ChatCard } from "./ChatCard";
import type { ChatTransport } from "./ChatTransport";
import { messageOf, messagesFrom } from "./testMessage";

/**
 * Imitates the server's paging: the newest 50 messages below `before`, or the newest 50 of all
 * when it's null. From 120 messages, the first page is 71 to 120. A sent text comes back as
 * message 500 by user 1.
 */
const transportOf = (messages: Message[]) => ({
  route: "communications" as const,
  canReply: true,
  maxLength: 20_000,
  messages: vi.fn(async (before: number | null) =>
    messages.filter(({ messageId }) => before === null || messageId < before).slice(-50),
  ),
  send: vi.fn<ChatTransport["send"]>(async ({ content }) => messageOf(500, { utilisateurId: 1, content })),
});

const providers = (content: ReactNode) => (
  <UIProvider>
    <MessagesProvider>{content}</MessagesProvider>
  </UIProvider>
);

/**
 * Draws one card in a box 400 pixels high, so that a long thread has to scroll. `changeTransport`
 * redraws it under the same providers: another transport keeps the card in place, while null
 * removes it, as closing would.
 */
const open = async (transport: ChatTransport) => {
  const draw = (shown: ChatTransport | null) =>
    providers(
      <div style={{ height: 400 }}>
        {shown && <ChatCard inline conversationId={7} title="Tiana" transport={shown} onClose={() => {}} />}
      </div>,
    );
  const { rerender, receive } = await renderInEspace(draw(transport));
  return { receive, changeTransport: (changed: ChatTransport | null) => rerender(draw(changed)) };
};

/**
 * Locators look the element up at each use, so these two stay valid after a redraw.
 */
const log = page.getByRole("log");
const field = page.getByPlaceholder("Écrire un message...");
/**
 * The position in the viewport, not in the scrolled content: it stays the same only if the scroll
 * offset makes up for what is added above.
 */
const topOf = (text: string) => log.getByText(text, { exact: true }).element().getBoundingClientRect().top;

test("opens at its end, and older messages come in above without moving what is read", async () => {
  const transport = transportOf(messagesFrom(1, 120));
  await open(transport);
  await expect.element(log.getByText("Message 120")).toBeInViewport();

  const older = page.getByRole("button", { name: "Messages précédents" });
  older.element().scrollIntoView();
  await expect.element(log.getByText("Message 71", { exact: true })).toBeInViewport();
  // Leaves the scrolling time to come to rest; a position measured too early could differ for
  // reasons unrelated to the older messages.
  await new Promise((resolve) => setTimeout(resolve, 500));
  const top = topOf("Message 71");
  await older.click();
  await expect.element(log.getByText("Message 21", { exact: true })).toBeInTheDocument();
  // Allows for rounding of less than two pixels, far below the height of even one added message.
  expect(Math.abs(topOf("Message 71") - top)).toBeLessThan(2);

  await older.click();
  await expect.element(log.getByText("Message 1", { exact: true })).toBeInTheDocument();
  await expect.element(older).not.toBeInTheDocument();
  // Each request asks for what lies before the oldest message held: 71, then 21. The third page
  // has only 20 messages, 1 to 20, and the button is gone after it.
  expect(transport.messages.mock.calls.flat()).toEqual([null, 71, 21]);
});

test("what others write shows as it comes, once, and as text", async () => {
  const { receive } = await open(transportOf(messagesFrom(1, 3)));
  await expect.element(log.getByText("Message 3")).toBeVisible();
  // Markup that would change the page title if it were inserted as HTML.
  const content = '<b>Bonjour</b><img src="x" onerror="document.title = \'attaque\'">';
  const message = messageOf(4, { content, contentType: "html" });
  // The same message comes by two events and must show once. The one after them belongs to
  // conversation 8 and must not appear in this card.
  receive("message:new", { message });
  receive("message:notify", { conversationId: 7, message });
  receive("message:new", { message: messageOf(5, { conversationId: 8 }) });
  await expect.element(log.getByText("Bonjour", { exact: true })).toBeVisible();
  expect(log.element().querySelectorAll("img, b")).toHaveLength(0);
  await expect.element(log.getByText("Message 5")).not.toBeInTheDocument();

  // An unknown kind isn't dropped silently: the alert gives the path of the field that failed to
  // parse.
  receive("message:new", { message: { ...message, kind: "autre" } });
  await expect.element(page.getByRole("alert")).toHaveTextContent("socket.message:new.message.kind");
});

// Both messages share a film, but the person is a member of workspace 1 only. The locator accepts
// a single match, so a link on message 2 would fail the test as well.
test("a shared film opens in the workspace that has it, for its members", async () => {
  const sharedFrom = (espaceId: number) => {
    const cataloguePath = `/mediatheques/catalogues/detail/movies/${espaceId}`;
    return messageOf(espaceId, { metadata: { integrationCode: "mediathequesToMessages", cataloguePath, espaceId } });
  };
  await open(transportOf([sharedFrom(1), sharedFrom(2)]));
  await expect.element(log.getByText("Message 2")).toBeVisible();
  await expect
    .element(log.getByRole("link"))
    .toHaveAttribute("href", "https://espace-1.brevantil.test/mediatheques/catalogues/detail/movies/1");
});

// Message 2 repeats the author of message 1 and gets no name, and message 4 is the person's own.
// Message 5 is named again because others wrote in between: Noro, Mamy, Noro.
test("in a group, a name stands above the first of several messages by the same person", async () => {
  const by = (messageId: number, utilisateurId: number, externalDisplayName: string) =>
    messageOf(messageId, { utilisateurId, externalDisplayName });
  const { changeTransport } = await open(
    transportOf([by(1, 2, "Noro"), by(2, 2, "Noro"), by(3, 3, "Mamy"), by(4, 1, "Hanta"), by(5, 2, "Noro")]),
  );
  const names = () =>
    log
      .getByText(/^(Noro|Mamy|Hanta|Tiana)$/)
      .elements()
      .map(({ textContent }) => textContent);
  await expect.poll(names).toEqual(["Noro", "Mamy", "Noro"]);

  // With a single author left it's no longer a group, so no name is shown, not even the title.
  await changeTransport(transportOf([messageOf(6)]));
  await expect.element(log.getByText("Message 6")).toBeVisible();
  expect(names()).toEqual([]);
});

test("a colleague's answer to a customer stands on the person's own side, under the colleague's name", async () => {
  // User 3 isn't the signed-in person, so here the side can't follow from the author's id alone:
  // the kind `emailReply` has to decide it.
  const answer = { kind: "emailReply", utilisateurId: 3 } as const;
  await open(
    transportOf([
      messageOf(1, { kind: "emailInbound", utilisateurId: null }),
      messageOf(2, { ...answer, externalDisplayName: "Noro" }),
    ]),
  );
  const bubble = (text: string) => log.getByText(text, { exact: true }).element().getBoundingClientRect();
  await expect.element(log).toHaveTextContent(/ · Noro.*Message 2/);
  // The answer begins to the right of where the customer's bubble ends, so the two can't be on the
  // same side.
  expect(bubble("Message 2").left).toBeGreaterThan(bubble("Message 1").right);
});

test("Enter sends, Shift and Enter don't, and a refused text comes back into the field", async () => {
  const transport = transportOf([]);
  await open(transport);
  await field.click();
  await userEvent.keyboard("Un{Shift>}{Enter}{/Shift}Deux{Enter}");
  await expect.element(log.getByText("UnDeux")).toBeVisible();
  await expect.element(log).toHaveTextContent(" · Vous");
  // Counts the sends after both key presses: one call means Shift with Enter sent nothing.
  expect(transport.send).toHaveBeenCalledOnce();
  await expect.element(field).toHaveValue("");

  // Only the next send is refused; the one after it succeeds again, which lets the same text go
  // out on the second Enter.
  transport.send.mockRejectedValueOnce(new Error("Trop long."));
  await userEvent.keyboard("Trois{Enter}");
  await expect.element(page.getByRole("alert").first()).toHaveTextContent("Trop long.");
  // The text returns with a space behind it, so that further typing doesn't run into it.
  await expect.element(field).toHaveValue("Trois ");
  await userEvent.keyboard("{Enter}");
  await expect.element(field).toHaveValue("");
});

test("who types fast has each text sent in its turn; what fails comes back before what was typed since", async () => {
  const transport = transportOf([]);
  // Holds one settling function for each send that has begun. Its length therefore tells how many
  // texts have reached the transport, and the test decides when each is answered.
  const answers: ((isSent: boolean) => void)[] = [];
  transport.send.mockImplementation(
    ({ content }) =>
      new Promise((resolve, reject) =>
        answers.push((isSent) => (isSent ? resolve(messageOf(500, { content })) : reject(new Error("Refusé.")))),
      ),
  );
  await open(transport);
  await field.click();
  await userEvent.keyboard("Oui{Enter}Non{Enter}12 sacs{Enter}Mer");
  await expect
    .poll(() =>
      page
        .getByText(/Envoi…$/)
        .elements()
        .map(({ textContent }) => textContent),
    )
    .toEqual(["Oui Envoi…", "Non Envoi…", "12 sacs Envoi…"]);
  // All three texts are shown as being sent, but only the first has reached the transport: the
  // next waits for its answer, which keeps the order.
  expect(answers).toHaveLength(1);
  answers[0]?.(true);
  await expect.poll(() => answers).toHaveLength(2);
  answers[1]?.(false);
  // The refusal of "Non" also brings back "12 sacs", still waiting behind it. Both go before the
  // unfinished "Mer", in the order they were typed.
  await expect.element(field).toHaveValue("Non 12 sacs Mer");
  // Typing goes on at the end of the restored text, so "Mer" becomes "Merci".
  await userEvent.keyboard("ci");
  await expect.element(field).toHaveValue("Non 12 sacs Merci");
  // Still two: "12 sacs" was never sent, since sending it after a refused "Non" would have broken
  // the order.
  expect(answers).toHaveLength(2);
  await field.fill("");
});

test("another transport loads the messages once more, and a refusal takes them away", async () => {
  const first = transportOf(messagesFrom(1, 3));
  const { changeTransport } = await open(first);
  await expect.element(log.getByText("Message 3")).toBeVisible();
  // Same conversation, but the server now refuses it and the transport allows no reply.
  const closed = {
    ...transportOf([]),
    canReply: false,
    messages: vi.fn().mockRejectedValue(new Error("Cette conversation ne vous concerne plus.")),
  };
  await changeTransport(closed);
  await expect.element(page.getByRole("alert")).toHaveTextContent("ne vous concerne plus");
  await expect.element(page.getByText("Message 3")).not.toBeInTheDocument();
  await expect.element(page.getByText("Consultation du fil")).toBeVisible();
  // One load for each transport: the change causes a single request, and the refusal isn't retried
  // by itself.
  expect([first.messages, closed.messages].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

// The server goes from messages 1 to 3 down to message 1 alone, while message 4 arrives during the
// load. Messages 2 and 3 must go, but 4 must stay although the answer lacks it.
test.each([
  ["a reopened thread", true],
  ["another transport", false],
])("%s drops what the server no longer returns, and keeps what arrives meanwhile", async (_what, isReopened) => {
  const { changeTransport, receive } = await open(transportOf(messagesFrom(1, 3)));
  await expect.element(log.getByText("Message 3")).toBeVisible();
  // Null removes the card first, so the next transport mounts a new one over whatever was kept of
  // the thread.
  if (isReopened) await changeTransport(null);
  // Yields once, so that the load is already under way when message 4 comes in, then answers
  // without it.
  const messages = async () => {
    await Promise.resolve();
    receive("message:new", { message: messageOf(4) });
    return [messageOf(1)];
  };
  await changeTransport({ ...transportOf([]), messages });
  await expect
    .poll(() =>
      log
        .getByText(/^Message/)
        .elements()
        .map(({ textContent }) => textContent),
    )
    .toEqual(["Message 1", "Message 4"]);
});

test("in a hidden tab a conversation counts as read once the person is back", async () => {
  const transport = transportOf(messagesFrom(1, 3));
  const { receive } = await open(transport);
  await expect.element(log.getByText("Message 3")).toBeVisible();
  // Replaces the getter, as a test can't really hide its own tab.
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  // A change and a reconnection would each be a reason to load again. The new message is sent
  // last, and the request count is checked only once it's visible.
  receive("communications:changed", { conversationId: 7 });
  receive("disconnect");
  receive("connect");
  receive("message:notify", { conversationId: 7, message: messageOf(4) });
  await expect.element(log.getByText("Message 4")).toBeVisible();
  // The one call is the first load: message 4 came with its event and needed no request.
  expect(transport.messages).toHaveBeenCalledOnce();

  hidden.mockReturnValue(false);
  // Making the tab visible isn't enough in the test; the focus event is what triggers the second
  // load.
  window.dispatchEvent(new Event("focus"));
  await expect.poll(() => transport.messages.mock.calls).toHaveLength(2);
});

// The window list starts out in local storage, so the card opens without a click. The stub reads
// `messages` at each request, and reassigning it changes what the next load returns.
test("a floating card follows the changes of its conversation, survives Escape, and is minimised by the back button", async () => {
  localStorage.setItem("messages:chatWindows", JSON.stringify([{ conversationId: 7, title: "Tiana" }]));
  const stored = () => JSON.parse(localStorage.getItem("messages:chatWindows") ?? "");
  let messages = messagesFrom(1, 1);
  stubPlatform(({ method }) => success(method === "POST" ? { success: true } : messages));
  const { receive } = await renderInEspace(providers(<FloatingChatWindows />));
  await expect.element(log.getByText("Message 1")).toBeVisible();
  messages = messagesFrom(1, 2);
  receive("communications:changed", { conversationId: 7 });
  await expect.element(log.getByText("Message 2")).toBeVisible();

  await field.click();
  // Escape in the field must not lose the draft or close the card.
  await userEvent.keyboard("Brouillon{Escape}");
  await expect.element(field).toHaveValue("Brouillon");
  // Sent to the document itself, not from the field, Escape does minimise the card. The window
  // stays in the stored list with `collapsed` set, instead of being removed.
  document.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape" }));
  await expect.poll(stored).toMatchObject([{ conversationId: 7, collapsed: true }]);
});
