import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { DueDay } from "./DueDay";

test("a day is late once it has passed, unless what it was for is done", async () => {
  vi.useFakeTimers({ now: new Date("2026-12-28T12:00:00Z"), toFake: ["Date"] });
  await renderInEspace(
    <>
      <DueDay day="2026-12-28" />
      <DueDay day="2026-12-27" />
      <DueDay day="2026-12-26" isDone />
    </>,
  );
  vi.useRealTimers();
  const late = page.getByRole("img", { name: "En retard" });
  await expect.element(late).toBeVisible();
  expect(late.element().parentElement).toHaveTextContent("27 déc. 2026");
});
