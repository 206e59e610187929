import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { expect, test } from "vitest";
import { messageOf } from "../chat/testMessage";
import { createUnifiedTransport, type PendingSends } from "./createUnifiedTransport";

/** A send is a text and a conversation id; equal letters stand for equal request ids. */
test.each([
  ["the same text keeps its request id, until it is stored", ["A7", "A7", "A7"], "aab"],
  ["another text gets a new one", ["A7", "B7", "A7"], "abc"],
  ["another conversation gets its own", ["A7", "A8", "A7"], "aba"],
])("after a failed send, %s", async (_rule, sends, expected) => {
  stubBridge();
  const answers = [refusal(500, "internalError")];
  const requests = stubPlatform(() => answers.shift() ?? success(messageOf(9)));
  const pendingSends: PendingSends = new Map();
  for (const [text = "", id] of sends) {
    const conversation = { conversationId: Number(id), canReply: true, assistant: false, espaceId: null };
    await Promise.allSettled([createUnifiedTransport("personal", conversation, pendingSends, () => {}).send(text)]);
  }
  const ids = await Promise.all(requests.map(async (request) => (await request.json()).requestId));
  expect(ids.map((id) => "abc"[[...new Set(ids)].indexOf(id)]).join("")).toBe(expected);
});
