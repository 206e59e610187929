/*
 * Runs the checks dialog and the checks panel in a real browser, with checks computed from a small
 * CV. The point is which check is acted on after moves and updates, seen through the arguments the
 * handlers receive.
 */
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { buildCvChecks } from "./buildCvChecks";
import { CvChecksDialog } from "./CvChecksDialog";
import { CvChecksPanel } from "./CvChecksPanel";

/**
 * The second language has level 0, so its check carries index 1; the nameless one before it raises
 * none.
 */
const content = { qualites: ["Calme", "Précise"], langues: [{ nom: "" }, { nom: "Anglais", niveau: 0 }] };
const cv = normalizeCv({ content });
const press = (name: string | RegExp) => page.getByRole("button", { name }).click();

test("the dialog opens the check on display, downloads only when asked to, and closes every time", async () => {
  const handlers = { onOpen: vi.fn(), onDownload: vi.fn(), onClose: vi.fn() };
  await render(<CvChecksDialog checks={buildCvChecks(cv)} {...handlers} />);

  await press("Compléter ce point");
  // From the first check, going back wraps round to the last one, about the language.
  await press("Conseil précédent");
  await expect.element(page.getByRole("group", { name: "Préciser un niveau de langue" })).toBeVisible();
  await press("Compléter ce point");
  await userEvent.keyboard("{Escape}");
  expect(handlers.onDownload).not.toHaveBeenCalled();
  await press("Télécharger tel quel");

  expect(handlers.onOpen.mock.calls).toEqual([
    ["infos", undefined],
    ["langues", 1],
  ]);
  expect(handlers.onDownload).toHaveBeenCalledOnce();
  // Two completions, Escape and the download make four. The mock `onClose` doesn't unmount the
  // dialog, which is why one render serves for all of them.
  expect(handlers.onClose).toHaveBeenCalledTimes(4);
});

test("the panel stays on its check while others are resolved, then goes back to the most urgent", async () => {
  const onOpen = vi.fn();
  const { rerender } = await render(<CvChecksPanel cv={cv} onOpen={onOpen} />);
  await press("Conseil précédent");

  // The title resolves one check, but the language check is still in the list and stays on
  // display.
  await rerender(<CvChecksPanel cv={normalizeCv({ content: { ...content, titre: "Potier" } })} onOpen={onOpen} />);
  // The other cards are in the page but hidden, so this name matches only the one shown.
  await press(/Conseil automatique/);
  // A level of 3 removes the check on display, and the carousel falls back to the first.
  await rerender(
    <CvChecksPanel cv={normalizeCv({ content: { langues: [{ nom: "Anglais", niveau: 3 }] } })} onOpen={onOpen} />,
  );
  await press(/Conseil automatique/);

  expect(onOpen.mock.calls).toEqual([
    ["langues", 1],
    ["infos", undefined],
  ]);
});
