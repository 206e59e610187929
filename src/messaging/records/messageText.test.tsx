/*
 * Checks that `messageText` leaves plain text alone, turns HTML into lines of text and runs
 * nothing while doing so.
 */
import { expect, test, vi } from "vitest";
import { messageText } from "./messageText";

// The third case puts several line ends between the list and the `div`; they shrink to one blank
// line.
test.each([
  ["text", "<b>Bonjour</b>\n", "<b>Bonjour</b>\n"],
  [
    "html",
    "<title>x</title><style>p{}</style><p>Bonjour,</p><p>25&nbsp;kg<br>de <b>riz</b></p>",
    "Bonjour,\n25\u00a0kg\nde riz",
  ],
  ["html", "<ul><li>riz</li><li>sucre</li></ul>\n\n\n<div>Merci</div>", "riz\nsucre\n\nMerci"],
] as const)("a message of %s says %j as %j", (contentType, content, text) =>
  expect(messageText({ content, contentType })).toBe(text),
);

test("nothing in a message runs", async () => {
  const run = vi.fn();
  // An inline handler finds `run` on `window`, so a handler that ran would reach this spy.
  Object.assign(window, { run });
  expect(
    messageText({ contentType: "html", content: "<img src=x onerror='run()'><script>run()</script>Bonjour" }),
  ).toBe("Bonjour");
  // An image's error event fires after parsing, so an immediate check could miss it.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(run).not.toHaveBeenCalled();
});
