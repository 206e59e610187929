/*
 * Checks the rules that change the window list, then what storage gives back. The rules work on
 * plain values, so each case compares a result written as a short text. The storage tests replace
 * localStorage with a map and feed it damaged data or another user's id.
 */
import { beforeEach, expect, test, vi } from "vitest";
import {
  bareWindow,
  type ChatWindows,
  closeWindow,
  dismissWindow,
  minimizeWindow,
  openWindow,
  restoreWindow,
} from "./chatWindows";
import { readChatWindows, writeChatWindows } from "./storedChatWindows";

/**
 * Starting with 9 dismissed lets each case also show what happens to that list.
 */
const windowsOf = (...ids: number[]): ChatWindows => ({ chatWindows: ids.map(bareWindow), dismissed: [9] });
/** The windows in their order, bubbles in brackets, and what was dismissed. */
const describeWindows = ({ chatWindows, dismissed }: ChatWindows) =>
  `${chatWindows.map(({ conversationId, collapsed }) => (collapsed ? `(${conversationId})` : conversationId)).join(" ")} / ${dismissed.join(" ")}`;

/**
 * Longer than the four windows that opening or restoring keeps: minimizing leaves all six, while
 * restoring 6 afterwards cuts the list to 6, 1, 2 and 3.
 */
const six = windowsOf(1, 2, 3, 4, 5, 6);

// In the first case 5 goes to the front, 4 drops off the end, and 9 stays dismissed.
test.each<[what: string, ChatWindows, shown: string]>([
  ["a fifth one opens", openWindow(windowsOf(1, 2, 3, 4), bareWindow(5)), "5 1 2 3 / 9"],
  ["an open one opens again", openWindow(windowsOf(1, 2, 3), bareWindow(3)), "3 1 2 / 9"],
  ["a dismissed one opens", openWindow(windowsOf(1), bareWindow(9)), "9 1 / "],
  ["the last of six stored ones is put aside", minimizeWindow(six, 6), "1 2 3 4 5 (6) / 9"],
  ["it comes back", restoreWindow(minimizeWindow(six, 6), 6), "6 1 2 3 / 9"],
  ["an unknown one comes back", restoreWindow(windowsOf(1), 4), "4 1 / 9"],
  ["one closes", closeWindow(windowsOf(1, 2), 1), "2 / 9"],
  ["one is dismissed", dismissWindow(windowsOf(1, 2), 1), "2 / 9 1"],
])("the windows after %s", (_what, windows, shown) => {
  expect(describeWindows(windows)).toBe(shown);
});

const stored = new Map<string, string>();
beforeEach(() => {
  stored.clear();
  vi.stubGlobal("localStorage", {
    // Gives null for an absent key, as the real localStorage does.
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
});

test("what is stored is read as far as it makes sense", () => {
  // Only the id survives, read from the text “7”. The other fields have the wrong type and take
  // the defaults of bareWindow(7); the text “true” doesn't count as collapsed.
  const kept = { conversationId: "7", title: 3, avatar: false, partenaireUtilisateurId: "x", collapsed: "true" };
  stored.set("messages:chatWindows", JSON.stringify([kept, null, { conversationId: 0 }, { conversationId: -3 }]));
  // Number turns “5” into 5, which stays, and “x” into NaN, which is dropped like 0.
  stored.set("messages:dismissed", JSON.stringify([3, 0, "x", "5"]));
  expect(readChatWindows(1)).toEqual({ chatWindows: [bareWindow(7)], dismissed: [3, 5] });

  // This text isn't JSON, and the next is JSON but no list; both must read as empty.
  stored.set("messages:chatWindows", "[{");
  stored.set("messages:dismissed", "{}");
  expect(readChatWindows(1)).toEqual({ chatWindows: [], dismissed: [] });
});

test("windows come back to the person who left them, and to nobody else", () => {
  writeChatWindows(1, windowsOf(7));
  expect(readChatWindows(1)).toEqual(windowsOf(7));
  expect(readChatWindows(2)).toEqual({ chatWindows: [], dismissed: [] });
});
