/*
 * Checks how conversations and workspace shortcuts become rows, and how those rows are filtered,
 * searched and sorted. Two personal conversations and one shortcut form the list that the search
 * cases and the host test share.
 */
import { expect, test } from "vitest";
import type { UnifiedConversation } from "../records/communications";
import { arrangeEntries, toShortcutEntries, toUnifiedEntries } from "./unifiedEntries";

const conversationOf = (changes: Partial<UnifiedConversation>): UnifiedConversation => ({
  conversationId: 1,
  title: "Tiana",
  channel: "brevantil",
  espaceId: null,
  assistant: false,
  canReply: true,
  lastMessage: null,
  updatedAt: "2026-01-05T08:00:00Z",
  ...changes,
});

// A channel such as "email" counts as "brevantil": Facebook alone is kept apart.
test.each([
  [{}, "personal", "brevantil", "Brevantil · Personnel", "/comptes/messages/personal/1"],
  [{ channel: "email" }, "espace", "brevantil", "Brevantil · Professionnel", "/espace/messages/1"],
  [{ assistant: true }, "personal", "brevantil", "Brevantil · Médiathèques", "/comptes/messages/personal/1"],
  [{ channel: "facebook" }, "espace", "facebook", "Facebook Messenger", "/espace/messages/1"],
] as const)("the conversation %j among those of the scope %s", (changes, scope, channel, subtitle, href) => {
  expect(toUnifiedEntries([conversationOf(changes)], scope)).toMatchObject([{ channel, subtitle, href }]);
});

/**
 * The second conversation's 10:30+03:00 is 07:30 UTC, earlier than the first one's 08:00Z although
 * its text sorts later. The order 3, 1, 2 therefore holds only if instants are compared, not
 * strings.
 */
const entries = [
  ...toUnifiedEntries(
    [
      conversationOf({ conversationId: 1, lastMessage: "Le RIZ et l’huile sont là" }),
      conversationOf({
        conversationId: 2,
        channel: "facebook",
        title: "Élodie",
        updatedAt: "2026-01-05T10:30:00+03:00",
      }),
    ],
    "personal",
  ),
  ...toShortcutEntries([
    {
      conversationId: 3,
      espaceId: 4,
      nomEspace: "Épicerie",
      sousDomaine: "epicerie",
      title: "Équipe",
      lastMessage: null,
      updatedAt: "2026-01-06T08:00:00Z",
    },
  ]),
];

// The searches ignore case, accents and the shape of the apostrophe. In the last case "messenger"
// matches the subtitle of conversation 2, but its channel excludes it: both conditions must hold.
test.each([
  ["all", "", [3, 1, 2]],
  ["facebook", "", [2]],
  ["all", "riz", [1]],
  ["all", "l'huile", [1]],
  ["all", "eLODIE", [2]],
  ["all", "épicerie", [3]],
  ["brevantil", "messenger", []],
] as const)("of the channel %s, the search %j finds the latest first", (channel, search, found) => {
  expect(arrangeEntries(entries, channel, search).map(({ conversationId }) => conversationId)).toEqual(found);
});

test("a shortcut opens on the host of its workspace", () => {
  expect(entries[2]?.href).toBe("https://epicerie.brevantil.test/espace/messages/3");
});
