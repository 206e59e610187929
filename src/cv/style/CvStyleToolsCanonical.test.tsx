/*
 * Runs the style panel in a real browser with a small CV and checks what users do there: typing
 * sizes, dragging a slider, renaming and moving sections. Each test renders the panel through
 * `renderPanel`, then looks either at the stored CV or at the order of sections in the page.
 * Changes that arrive later are polled, whereas plain `expect` calls also check that something
 * has, or has not, happened immediately.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { afterEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { CvProvider, useCvActions } from "../editing/contextCv";
import { CvStyleToolsCanonical } from "./CvStyleToolsCanonical";

// `drag` switches to fake timers and back; this covers a failure in between, which would otherwise
// leave them on for the next test.
afterEach(() => vi.useRealTimers());

const renderPanel = async (initialPanel: "style" | "organisation") => {
  const cv = normalizeCv({ content: { nom: "Rabe", competences: ["Git", "SQL"], profil: "Bonjour" } });
  // Filled on each render of `Panel`, which brings the hook's actions out of React so that a test
  // can call `getCv`.
  const editor: Partial<ReturnType<typeof useCvActions>> = {};
  const Panel = () => {
    Object.assign(editor, useCvActions());
    return <CvStyleToolsCanonical showScore={false} initialPanel={initialPanel} />;
  };
  await renderInEspace(
    <CvProvider previewOnly initialCv={cv}>
      <Panel />
    </CvProvider>,
  );
  // The tab's code loads on demand.
  await expect.element(page.getByRole("button", { name: /^Réinitialiser/ })).toBeVisible();
  // A function rather than a CV, so each call reads the state of that moment.
  return () => editor.getCv?.();
};

/**
 * One string per drop list, with its section keys in page order; a list without sections gives "".
 */
const columns = () =>
  [...document.querySelectorAll("[data-dnd]")].map((list) =>
    [...list.querySelectorAll<HTMLElement>("[data-section-key]")].map(({ dataset }) => dataset.sectionKey).join(" "),
  );

test("a typed size is brought into bounds, and a text without a number is refused", async () => {
  const getCv = await renderPanel("style");
  const field = page.getByRole("textbox", { name: "Taille des titres" });
  // The rows build on each other: "abc" must leave the 12.5pt stored by the row before it.
  for (const [typed, stored] of [
    ["200", "96pt"],
    ["Taille 12,5 pt", "12.5pt"],
    ["abc", "12.5pt"],
  ] as const) {
    await field.fill(typed);
    await userEvent.keyboard("{Enter}");
    expect(getCv()?.render.titles.fontSize).toBe(stored);
  }
  await expect.element(page.getByText("Taille des titres: la saisie numérique est invalide.")).toBeVisible();

  // No Enter here: the button must count from the typed 10.5, giving 11.5, and not from the stored
  // 12.5.
  await field.fill("10.5");
  await page.getByRole("button", { name: "Taille des titres : augmenter" }).click();
  expect(getCv()?.render.titles.fontSize).toBe("11.5pt");
});

test("a slider paces its values, hands the last one over at once, and keeps the focus", async () => {
  const getCv = await renderPanel("style");
  const slider = page.getByRole("slider", { name: "Espacement sections" }).element();
  const { left, width } = slider.getBoundingClientRect();
  // Reads the CV in the same tick as the event, so a value that is handed over later does not show
  // yet.
  const gapAfter = (type: string, ratio: number, pointerId = 1) => {
    slider.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId, clientX: left + ratio * width }));
    return getCv()?.render.spacing.section;
  };
  // The ratios show a scale from 0 to 30: 0.4 gives 12, 0.5 gives 15 and 0.25 gives 7.5. The move
  // to 0.5 is held back at first, so the second read is still 12.
  expect(gapAfter("pointerdown", 0.4)).toBe(12);
  expect(gapAfter("pointermove", 0.5)).toBe(12);
  await expect.poll(() => getCv()?.render.spacing.section).toBe(15);
  // Another pointer's release must not end the drag, or 0.9 would store 27.
  expect(gapAfter("pointerup", 0.9, 2)).toBe(15);
  expect(gapAfter("pointerup", 0.25)).toBe(7.5);

  // The keys reach the slider only if the drag left the focus on it; two steps of 0.1 lead from
  // 7.5 to 7.7.
  await userEvent.keyboard("{ArrowRight}{ArrowRight}");
  expect(getCv()?.render.spacing.section).toBe(7.7);
});

test("a section is renamed and changes column by its menu, which keeps the focus", async () => {
  await renderPanel("organisation");
  const menuOf = (title: string) => page.getByRole("button", { name: `Actions pour ${title}` });
  // Escape comes first: the second round finds "En bref" again only if the first one discarded
  // "Moi".
  for (const key of ["{Escape}", "{Enter}"]) {
    await menuOf("En bref").click();
    await page.getByRole("menuitem", { name: "Modifier le titre" }).click();
    await page.getByLabelText("Titre de la section").fill("Moi");
    await userEvent.keyboard(key);
  }
  await expect.element(menuOf("Moi")).toHaveFocus();

  await menuOf("Moi").click();
  await page.getByRole("menuitem", { name: "Gauche" }).click();
  await expect.poll(columns).toEqual(["infos competences profil", ""]);
  await expect.element(menuOf("Moi")).toHaveFocus();
});

test("a long press drags a section, and a swipe scrolls", async () => {
  await renderPanel("organisation");
  await expect.poll(columns).toEqual(["infos competences", "profil"]);
  const findContact = () => page.getByText("Contact", { exact: true }).element();
  let target = findContact();
  /** Returns whether the browser may still scroll. */
  const touch = (type: string, over: Element) => {
    const { x, y } = over.getBoundingClientRect();
    const touches = type === "touchend" ? [] : [new Touch({ identifier: 1, target, clientX: x, clientY: y })];
    // `dispatchEvent` returns false once a listener has called `preventDefault` on a cancelable
    // event, which for a touch move stops scrolling.
    return target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches }));
  };
  // Holds, moves, waits another 380 ms and moves again. The second wait shows that a press broken
  // off by an early move does not turn into a drag later.
  const drag = (holdMs: number, over: Element) => {
    // Only the timeouts are faked, so the hold lasts an exact number of milliseconds without real
    // waiting.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    touch("touchstart", target);
    vi.advanceTimersByTime(holdMs);
    touch("touchmove", over);
    vi.advanceTimersByTime(380);
    vi.useRealTimers();
    return touch("touchmove", over);
  };

  // One millisecond short of the long press, so the movement counts as a swipe.
  expect(drag(379, page.getByText("Expertise", { exact: true }).element())).toBe(true);
  touch("touchend", target);

  // Dropped on "En bref", Contact lands before that section, and its ghost must be gone
  // afterwards.
  expect(drag(380, page.getByText("En bref", { exact: true }).element())).toBe(false);
  await expect.poll(() => document.querySelector(".cv-dnd-ghost")?.textContent).toBe("Contact");
  touch("touchend", target);
  await expect.poll(columns).toEqual(["competences", "infos profil"]);
  expect(document.querySelector(".cv-dnd-ghost")).toBeNull();

  // Over the items of another section.
  target = findContact();
  // "SQL" is an item inside the skills section, so the drop must resolve to that section: Contact
  // lands after it in the first column.
  drag(380, page.getByText("SQL", { exact: true }).element());
  touch("touchend", target);
  await expect.poll(columns).toEqual(["competences infos", "profil"]);
});
