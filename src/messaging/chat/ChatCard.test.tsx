import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { hanta } from "@tests/helpers/testPerson";
import { beforeEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { PresenceProvider } from "@/ui/presence/PresenceProvider";
import { UIProvider } from "@/ui/theme/UIProvider";
import type { Message } from "../records/messages";
import { MessagesProvider } from "../windows/MessagesProvider";
import { ChatCard } from "./ChatCard";
import type { ChatTransport } from "./ChatTransport";
import type { SendMessage } from "./outboxes";
import { outboxOwner } from "./outboxOwner";
import { messageOf, messagesFrom } from "./testMessage";

const { socket, tell } = vi.hoisted(() => {
  const listeners = new Map<string, Set<(payload: unknown) => void>>();
  const of = (event: string) => listeners.get(event) ?? new Set();
  return {
    socket: {
      connected: false,
      emit: () => {},
      on: (event: string, listener: () => void) => listeners.set(event, of(event).add(listener)),
      off: (event: string, listener: () => void) => of(event).delete(listener),
    },
    tell: (event: string, payload: unknown) => {
      for (const listener of of(event)) listener(payload);
    },
  };
});
vi.mock("@/core/realtime/contextSocket", async (importOriginal) => ({
  ...(await importOriginal<object>()),
  useSocketContext: () => ({ socket }),
}));
vi.mock("@/core/session/contextAuthentification", () => ({
  useAuth: () => ({ authStatus: "authenticated", utilisateur: hanta }),
}));

beforeEach(() => outboxOwner.set(0));

const transportOf = (messages: Message[]) => ({
  canReply: true,
  maxLength: 20_000,
  messages: vi.fn(async (before: number | null) =>
    messages.filter(({ messageId }) => before === null || messageId < before).slice(-50),
  ),
  send: vi.fn<SendMessage>(async ({ content }) => messageOf(500, { utilisateurId: 1, content })),
});

const open = async (transport: ChatTransport) => {
  const queryClient = new QueryClient();
  const draw = (shown: ChatTransport) => (
    <QueryClientProvider client={queryClient}>
      <UIProvider>
        <PresenceProvider>
          <MessagesProvider>
            <div style={{ height: 400 }}>
              <ChatCard inline conversationId={7} title="Tiana" transport={shown} onClose={() => {}} />
            </div>
          </MessagesProvider>
        </PresenceProvider>
      </UIProvider>
    </QueryClientProvider>
  );
  const { rerender } = await render(draw(transport));
  return { changeTransport: (changed: ChatTransport) => rerender(draw(changed)) };
};

const log = page.getByRole("log");
const field = page.getByPlaceholder("Écrire un message...");
const topOf = (text: string) => log.getByText(text, { exact: true }).element().getBoundingClientRect().top;

test("opens at its end, and older messages come in above without moving what is read", async () => {
  const transport = transportOf(messagesFrom(1, 120));
  await open(transport);
  await expect.element(log.getByText("Message 120")).toBeInViewport();

  const older = page.getByRole("button", { name: "Messages précédents" });
  older.element().scrollIntoView();
  await expect.element(log.getByText("Message 71", { exact: true })).toBeInViewport();
  await new Promise((resolve) => setTimeout(resolve, 500));
  const top = topOf("Message 71");
  await older.click();
  await expect.element(log.getByText("Message 21", { exact: true })).toBeInTheDocument();
  expect(Math.abs(topOf("Message 71") - top)).toBeLessThan(2);

  await older.click();
  await expect.element(log.getByText("Message 1", { exact: true })).toBeInTheDocument();
  await expect.element(older).not.toBeInTheDocument();
  expect(transport.messages.mock.calls.flat()).toEqual([null, 71, 21]);
});

test("what others write shows as it comes, once, and as text", async () => {
  await open(transportOf(messagesFrom(1, 3)));
  await expect.element(log.getByText("Message 3")).toBeVisible();
  const content = '<b>Bonjour</b><img src="x" onerror="document.title = \'attaque\'">';
  const message = messageOf(4, { content, contentType: "html" });
  tell("message:new", { message });
  tell("message:notify", { conversationId: 7, message });
  tell("message:new", { message: messageOf(5, { conversationId: 8 }) });
  await expect.element(log.getByText("Bonjour", { exact: true })).toBeVisible();
  expect(log.element().querySelectorAll("img, b")).toHaveLength(0);
  await expect.element(log.getByText("Message 5")).not.toBeInTheDocument();

  tell("message:new", { message: { ...message, kind: "autre" } });
  await expect.element(page.getByRole("alert")).toHaveTextContent("socket.message:new.message.kind");
});

test("Enter sends, Shift and Enter begin another line, and a refused text is in the field again", async () => {
  const transport = transportOf([]);
  await open(transport);
  await field.click();
  await userEvent.keyboard("Un{Shift>}{Enter}{/Shift}Deux{Enter}");
  await expect.element(log.getByText("Un Deux")).toBeVisible();
  expect(transport.send).toHaveBeenCalledOnce();
  await expect.element(field).toHaveValue("");

  transport.send.mockRejectedValueOnce(new Error("Trop long."));
  await userEvent.keyboard("Trois{Enter}");
  await expect.element(page.getByRole("alert").first()).toHaveTextContent("Trop long.");
  await expect.element(field).toHaveValue("Trois");
});

test("another transport loads the messages once more, and a refusal takes them away", async () => {
  const first = transportOf(messagesFrom(1, 3));
  const { changeTransport } = await open(first);
  await expect.element(log.getByText("Message 3")).toBeVisible();
  const closed = {
    ...transportOf([]),
    canReply: false,
    messages: vi.fn().mockRejectedValue(new Error("Cette conversation ne vous concerne plus.")),
  };
  await changeTransport(closed);
  await expect.element(page.getByRole("alert")).toHaveTextContent("ne vous concerne plus");
  await expect.element(page.getByText("Message 3")).not.toBeInTheDocument();
  await expect.element(page.getByText("Consultation du fil")).toBeVisible();
  expect([first.messages, closed.messages].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});
