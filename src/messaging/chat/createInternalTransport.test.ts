/*
 * Checks the internal transport against a stubbed platform. The first test makes a send fail, then
 * sends again and counts the POST requests, since only the stored conversation shows whether the
 * lost one arrived. The second reads a conversation page by page and counts the requests.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { beforeEach, expect, test } from "vitest";
import { createInternalTransport } from "./createInternalTransport";
import { messageOf, messagesFrom } from "./testMessage";

beforeEach(() => void stubBridge());

const text = { content: "Merci", requestId: "1" };
const thanks = (messageId: number) => messageOf(messageId, { utilisateurId: 1, content: "Merci" });

// The third column is null when no send failed before, and otherwise lists what the failed send
// had stored all the same.
test.each([
  ["for the first time", [messageOf(4)], null, text, 1],
  ["again, though it had arrived", [messageOf(4)], [thanks(5)], text, 0],
  ["again, as it had not", [messageOf(4)], [], text, 1],
  ["again, where the same words stand further up", [thanks(5), messageOf(6)], [], text, 1],
  ["in the words of one that had arrived", [messageOf(4)], [thanks(5)], { ...text, requestId: "2" }, 1],
])("a message is sent %s", async (_when, known, storedByLostSend, message, posts) => {
  const { send } = createInternalTransport(7, 1);
  if (storedByLostSend) {
    stubPlatform(({ method }) =>
      method === "POST" ? Promise.reject(new TypeError("Failed to fetch")) : success(known),
    );
    await expect(send(text)).rejects.toThrow();
  }
  // In the fourth case, the failed send noted 6 as the last known id, so the same words under id 5
  // don't count as its message and a POST follows.
  const stored = [...known, ...(storedByLostSend ?? [])];
  const requests = stubPlatform(({ method }) => success(method === "POST" ? messageOf(9) : stored));
  // Id 9 can only come from a new POST, and id 5 from the search in the reloaded conversation.
  expect((await send(message)).messageId).toBe(posts ? 9 : 5);
  expect(requests.filter(({ method }) => method === "POST")).toHaveLength(posts);
});

test("a long conversation is asked for once and shown in pages, the last one first", async () => {
  const requests = stubPlatform(() => success(messagesFrom(1, 120)));
  const { messages } = createInternalTransport(7, 1);
  const ends = async (before: number | null) => {
    const page = await messages(before);
    return [page[0]?.messageId, page.at(-1)?.messageId];
  };
  // With pages of 50, ids 1 to 120 give 71–120, then the 50 before 71, then the 20 left before 21.
  expect([await ends(null), await ends(71), await ends(21)]).toEqual([
    [71, 120],
    [21, 70],
    [1, 20],
  ]);
  // Only a null `before` forces a load; the two older pages are cut from the list already held.
  expect(requests).toHaveLength(1);
});
