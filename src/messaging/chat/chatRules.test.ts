import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { formatLastSeen } from "./formatLastSeen";
import { mediathequeMessageLink } from "./mediathequeMessageLink";
import { messageOf, messagesFrom } from "./testMessage";
import { addMessage, addNewestPage, addOlderPage, emptyThread, type Thread } from "./thread";

const threadOf = (first: number, last: number, hasOlder = false): Thread => ({
  messages: messagesFrom(first, last),
  hasOlder,
});
/** What a thread holds, in few words: "3-9, 12" and whether it has older messages. */
const describeThread = ({ messages, hasOlder }: Thread) => {
  const ids = messages.map(({ messageId }) => messageId);
  const starts = ids.filter((id) => !ids.includes(id - 1));
  const ends = ids.filter((id) => !ids.includes(id + 1));
  const ranges = starts.map((start, index) => (start === ends[index] ? `${start}` : `${start}-${ends[index]}`));
  return [ranges.join(", "), hasOlder];
};

test.each<[what: string, Thread, messages: string, hasOlder: boolean]>([
  ["a full first page", addNewestPage(emptyThread, messagesFrom(51, 100)), "51-100", true],
  ["a page that is the first one", addNewestPage(emptyThread, messagesFrom(1, 49)), "1-49", false],
  ["no message yet", addNewestPage(emptyThread, []), "", false],
  [
    "a message that arrived before the first page",
    addNewestPage(addMessage(emptyThread, messageOf(101)), messagesFrom(51, 100)),
    "51-101",
    true,
  ],
  [
    "a message that came alone, then those that it left out",
    addNewestPage(addMessage(threadOf(1, 3), messageOf(5)), messagesFrom(4, 5)),
    "1-5",
    false,
  ],
  ["the same message twice", addMessage(addMessage(threadOf(1, 3), messageOf(4)), messageOf(4)), "1-4", false],
  ["a newer page after older ones", addNewestPage(threadOf(1, 100), messagesFrom(60, 109)), "1-109", false],
  ["a newest page too far from the list", addNewestPage(threadOf(1, 100), messagesFrom(201, 250)), "201-250", true],
  [
    "such a page, and what arrived after it",
    addNewestPage(addMessage(threadOf(1, 100), messageOf(251)), messagesFrom(201, 250)),
    "201-251",
    true,
  ],
  ["a full older page", addOlderPage(threadOf(51, 100, true), messagesFrom(1, 50), 51), "1-100", true],
  ["an empty older page", addOlderPage(threadOf(1, 100, true), [], 1), "1-100", false],
  [
    "an older page for a list that was replaced meanwhile",
    addOlderPage(threadOf(201, 250, true), messagesFrom(1, 50), 51),
    "201-250",
    true,
  ],
])("a conversation after %s", (_what, thread, messages, hasOlder) => {
  expect(describeThread(thread)).toEqual([messages, hasOlder]);
});

test("a loaded message takes the place of what was known of it", () => {
  const sent = messageOf(3, { deliveryStatus: "sent" });
  expect(addNewestPage(threadOf(1, 3), [sent]).messages.at(-1)).toBe(sent);
});

const shared = { integrationCode: "mediathequesToMessages" };
const invalid = "Le lien Médiathèques du message est invalide.";
const detail = "/mediatheques/catalogues/detail";
test.each([
  [null, null, null],
  [{ integrationCode: "autre", cataloguePath: `${detail}/series/12` }, null, null],
  [{ ...shared, cataloguePath: `${detail}/series/12` }, `${detail}/series/12`, null],
  [{ ...shared, cataloguePath: `${detail}/books/12` }, null, invalid],
  [{ ...shared, cataloguePath: `https://ailleurs.test${detail}/series/12` }, null, invalid],
  [shared, null, "Le message Médiathèques ne contient aucun lien valide."],
])("the metadata %j link to %s", (metadata, path, error) => {
  expect(mediathequeMessageLink({ metadata })).toEqual({ path, error });
});

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse("2026-01-05T08:00:00Z") });
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  [-20, "En ligne à l’instant"],
  [30, "En ligne à l’instant"],
  [31, "En ligne il y a 30 s"],
  [60, "En ligne il y a 30 s"],
  [61, "En ligne il y a 1 min"],
  [3599, "En ligne il y a 59 min"],
  [3600, "En ligne il y a 1 h"],
  [86_400, "En ligne il y a 1 j"],
])("somebody seen %i s ago: %s", (seconds, text) => {
  expect(formatLastSeen(new Date(Date.now() - seconds * 1000).toISOString())).toBe(text);
});
