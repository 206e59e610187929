import { stubPlatform, success } from "@tests/helpers/platformStub";
import { stubBridge } from "@tests/helpers/stubBridge";
import { beforeEach, expect, test } from "vitest";
import { createInternalTransport } from "./createInternalTransport";
import { messageOf, messagesFrom } from "./testMessage";

beforeEach(() => void stubBridge());

test.each([
  ["for the first time", false, 4, 1],
  ["again, though it had arrived", true, 4, 0],
  ["again, as it had not", true, 5, 1],
  ["again, where the same words stand further up", true, 6, 1],
])("a message is sent %s", async (_when, isInDoubt, after, posts) => {
  const arrived = messageOf(5, { utilisateurId: 1, content: "Merci" });
  const known = after < 5 ? [messageOf(4), arrived] : [arrived, messageOf(6)];
  const requests = stubPlatform(({ method }) => success(method === "POST" ? messageOf(9) : known));
  const message = { content: "Merci", requestId: "a", after, isInDoubt };
  const sent = await createInternalTransport(7, 1).send(message);
  expect(sent.messageId).toBe(posts ? 9 : 5);
  expect(requests.filter(({ method }) => method === "POST")).toHaveLength(posts);
});

test("a long conversation is asked for once and shown in pages, the last one first", async () => {
  const requests = stubPlatform(() => success(messagesFrom(1, 120)));
  const { messages } = createInternalTransport(7, 1);
  const ends = async (before: number | null) => {
    const page = await messages(before);
    return [page[0]?.messageId, page.at(-1)?.messageId];
  };
  expect([await ends(null), await ends(71), await ends(21)]).toEqual([
    [71, 120],
    [21, 70],
    [1, 20],
  ]);
  expect(requests).toHaveLength(1);
});
