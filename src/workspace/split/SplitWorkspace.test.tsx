/*
 * Runs the split workspace in a browser, with real history, storage, focus and scrolling, on a
 * fixed list of modules and small pages defined here. `Application` joins the router to the native
 * bridge, so that page links, history steps and closing a pane all meet the same leaving question,
 * which a mock answers. Each test starts with `openAt`, acts through the helpers that find a pane
 * by its number, and reads the result from the page, the URL or `localStorage`. Storage and the
 * mock are reset between tests; the browser's history isn't, so `openAt` overwrites the current
 * entry.
 */
import { useRef, useState } from "react";
import { BrowserRouter, useNavigate } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { type LeavingQuestion, setLeavingQuestion } from "@/core/navigation/leaving/leavePages";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { useLeavingGuard } from "@/core/navigation/leaving/useLeavingGuard";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { createNativeBridge } from "@/core/shell/createNativeBridge";
import { setNativeBridge, writeHistoryState } from "@/core/shell/nativeBridge";
import { FtTable } from "@/ui/table/FtTable";
import { UIProvider } from "@/ui/theme/UIProvider";
import { ModuleDragHandle } from "./chooser/ModuleDragHandle";
import { useModuleChoices } from "./chooser/useModuleChoices";
import { listWorkspacePages, WorkspacePagesContext } from "./pages/WorkspacePages";
import { SplitWorkspace } from "./SplitWorkspace";
import { useSplitWorkspaceControls } from "./SplitWorkspaceControls";

// Vitest hoists this call above the imports, so the factory builds its data itself and uses
// nothing declared below. The array is made once, which gives every render the same choices, as
// the real hook's memo does while its inputs stay the same.
vi.mock("./chooser/useModuleChoices", () => {
  const choices = ["crm", "ventes", "rh"].map((code) => {
    const pathname = `/espace/${code}`;
    return { code, label: code, pathname, url: pathname, maintenance: false };
  });
  return { useModuleChoices: () => choices };
});

/** A menu of the workspace. */
const Menu = () => {
  // Null outside the provider, hence the optional calls. The one button both enters and leaves the
  // split view, and its label tells the tests which of the two comes next.
  const split = useSplitWorkspaceControls();
  return (
    <aside className="flex w-40 flex-col">
      <button type="button" onClick={split?.enabled ? split.deactivate : split?.activate}>
        {split?.enabled ? "Quitter la vue scindée" : "Vue scindée"}
      </button>
      {useModuleChoices().map((module) => (
        <ModuleDragHandle key={module.code} module={module} className="w-8" />
      ))}
    </aside>
  );
};

/** A page with a field, which tells how often it was rendered. */
const Page = () => {
  const [note, setNote] = useState("");
  // The page counts as unsaved as soon as its field holds text, so filling "Note" is how a test
  // creates work that could be lost.
  useUnsavedWork(() => note !== "");
  // A ref, because counting in state would itself cause another render. The count is shown in an
  // `output`, whose implicit role is `status`; the test of the bar finds it by that role.
  const renders = useRef(0);
  renders.current += 1;
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  const isSorted = useWorkspaceSearchParams().has("tri");
  return (
    <>
      <h1>{pathname}</h1>
      <label>
        Note <input value={note} onChange={(event) => setNote(event.target.value)} />
      </label>
      <WorkspaceLink href={`${pathname}/12`}>Fiche</WorkspaceLink>
      <button type="button" onClick={router.back}>
        Retour
      </button>
      <button type="button" onClick={router.refresh}>
        Recommencer
      </button>
      <button type="button" aria-pressed={isSorted} onClick={() => router.replace("?tri=nom", { scroll: false })}>
        Trier
      </button>
      <button type="button" onClick={() => router.replace("?page=2")}>
        Suite
      </button>
      <div className="h-[3000px]" />
      <output>{renders.current}</output>
    </>
  );
};

/**
 * Sixty rows of at least 4rem each, 3840px at the default font size, make a list far taller than a
 * pane.
 */
const ListPage = () => (
  <FtTable
    rows={Array.from({ length: 60 }, (_, index) => index)}
    columns={[{ key: "name", header: "Nom", render: (index) => <p className="h-16">{index}</p> }]}
    getRowKey={(index) => index}
  />
);

const loadPage = async () => ({ default: Page });
/**
 * Wrapped in a mock so that one test can make a single load fail; later calls fall back to
 * `loadPage`.
 */
const loadRarePage = vi.fn(loadPage);
const pages = listWorkspacePages([
  // Each is a page of its own: none takes over what another holds.
  ...["crm", "ventes", "rh"].map((code) => ({ path: `/espace/${code}`, layouts: [], page: () => loadPage() })),
  { path: "/espace/audit", layouts: [], page: loadRarePage },
  { path: "/espace/lieux", layouts: [], page: async () => ({ default: ListPage }) },
  { path: "/espace/*", layouts: [], page: loadPage },
]);

const Application = () => {
  const navigate = useNavigate();
  // Gets the navigation as a callback, so that a refused question can leave both the address and
  // the panes untouched.
  const leaveFor = useLeavingGuard(canonicalOrigin().origin);
  // Set again on each render, so the bridge uses the latest `navigate` and `leaveFor`. It has to
  // be in place before `SplitWorkspace` renders below.
  setNativeBridge(
    createNativeBridge({
      location: () => new URL(window.location.pathname + window.location.search, "https://hanta.brevantil.test"),
      // React Router keeps the caller's own state under `usr` in the browser's history entry.
      historyState: () => window.history.state?.usr ?? null,
      writeHistory: (path, state, replace) => leaveFor(path, state, () => navigate(path, { replace, state })),
    }),
  );
  return <SplitWorkspace aside={<Menu />} />;
};

const open = () =>
  render(
    <BrowserRouter>
      <UIProvider>
        <WorkspacePagesContext value={pages}>
          <Application />
        </WorkspacePagesContext>
      </UIProvider>
    </BrowserRouter>,
  );
/**
 * The address is written before the router mounts, because the router reads it then. The null
 * state also removes what an earlier test left on this entry. Calling `open` alone keeps both,
 * which amounts to a reload.
 */
const openAt = (url: string) => {
  window.history.replaceState(null, "", url);
  return open();
};

const button = (name: string) => page.getByRole("button", { name, exact: true });
/**
 * A pane is known by its close button, so the number is its present position and not its identity:
 * once pane 1 of two is closed, `pane(1)` finds the one that was second.
 */
const pane = (number: number) =>
  page.getByRole("region").filter({ has: page.getByRole("button", { name: `Fermer le module ${number}` }) });
const noteIn = (number: number) => pane(number).getByLabelText("Note");
const expectPage = (number: number, path: string) =>
  expect.element(pane(number).getByRole("heading", { level: 1 })).toHaveTextContent(path);

const askToLeave = vi.fn<LeavingQuestion>();
// Registered once for the whole run, while `askToLeave` gets a new answer for each test. An
// agreement that comes after the signal was aborted counts as a refusal.
setLeavingQuestion(async (places, signal) => (await askToLeave(places)) && !signal?.aborted);

beforeEach(() => {
  // The ratio of the panes is kept here and would otherwise carry over into the next test.
  localStorage.clear();
  // Leaving is agreed to unless a test says otherwise.
  askToLeave.mockReset().mockResolvedValue(true);
});

test("what is typed in a page stays while others open beside it, go back and close", async () => {
  await openAt("/espace/crm");
  await page.getByLabelText("Note").fill("Appeler Rasoa");
  await button("Vue scindée").click();
  await expect.element(noteIn(1)).toHaveValue("Appeler Rasoa");

  await pane(2).getByRole("button", { name: "ventes" }).click();
  await noteIn(2).fill("Devis");
  await pane(2).getByRole("link", { name: "Fiche" }).click();
  await expectPage(2, "/espace/ventes/12");
  // The browser's own back button undoes the latest step, which was made in pane 2. Both notes
  // must survive: the one that comes back into view and the one beside it.
  window.history.back();
  await expectPage(2, "/espace/ventes");
  await expect.element(noteIn(2)).toHaveValue("Devis");
  await expect.element(noteIn(1)).toHaveValue("Appeler Rasoa");

  // The remaining pane moves up to number 1. It must keep its typed note, which shows that its
  // page wasn't mounted again, and its heading takes the focus that the removed button had.
  await button("Fermer le module 1").click();
  await expectPage(1, "/espace/ventes");
  await expect.element(pane(1).getByRole("heading", { level: 1 })).toHaveFocus();
  await expect.element(noteIn(1)).toHaveValue("Devis");
  await button("Quitter la vue scindée").click();
  await expect.element(page.getByLabelText("Note")).toHaveValue("Devis");
  // The address of a single page carries none of the split parameters.
  expect(window.location.pathname + window.location.search).toBe("/espace/ventes");
});

test("only what would lose unsaved work asks first", async () => {
  await openAt("/espace/crm?split=3&split-left=/espace/crm&split-right=/espace/ventes");
  await noteIn(1).fill("Appeler Rasoa");
  // Following a link asks nothing, since the page left behind is kept for going back. Each pane
  // has now one step of its own, with "Devis" typed on the second page of pane 2.
  await pane(2).getByRole("link", { name: "Fiche" }).click();
  await expectPage(2, "/espace/ventes/12");
  await noteIn(2).fill("Devis");
  await pane(2).getByRole("button", { name: "Trier" }).click();
  await pane(1).getByRole("link", { name: "Fiche" }).click();
  await expectPage(1, "/espace/crm/12");
  // Undoes the step of pane 1, whose second page has an empty note, so there is nothing to ask.
  window.history.back();
  await expect.element(noteIn(1)).toHaveValue("Appeler Rasoa");
  expect(askToLeave).not.toHaveBeenCalled();

  const address = window.location.href;
  let answer = (_isAgreed: boolean) => {};
  // The promise stays open until the test calls `answer`, which leaves time to act while the
  // question is pending.
  askToLeave.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)));
  // This step would take pane 2 off `/espace/ventes/12` and lose "Devis".
  window.history.back();
  await vi.waitFor(() => expect(askToLeave).toHaveBeenCalledWith(["dans un autre panneau"]));
  // Nothing gets past the question.
  window.history.back();
  await button("Fermer le module 1").click();
  await expect.element(noteIn(1)).toHaveValue("Appeler Rasoa");
  await expect.element(noteIn(2)).toHaveValue("Devis");
  expect(window.location.href).toBe(address);
  expect(askToLeave).toHaveBeenCalledTimes(1);
  answer(false);

  // The refusal above has changed nothing, so the same step can be tried again. The mock now
  // agrees by default, and pane 2 returns to its first page, where nothing was ever typed.
  window.history.back();
  await expect.element(noteIn(2)).toHaveValue("");
  await expect.element(noteIn(1)).toHaveValue("Appeler Rasoa");
  await button("Fermer le module 1").click();
  await expectPage(1, "/espace/ventes");
  expect(askToLeave).toHaveBeenLastCalledWith(["sur cette page"]);
});

test("one press closes a pane that isn't the active one, and its question stays until it is answered", async () => {
  await openAt("/espace/crm?split=3&split-left=/espace/crm&split-right=/espace/ventes");
  await noteIn(1).fill("Appeler Rasoa");
  // Makes pane 2 the active one, so that the press on pane 1's close button has to activate and
  // close in one go.
  await noteIn(2).click();
  let answer = (_isAgreed: boolean) => {};
  askToLeave.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)));
  await button("Fermer le module 1").click();
  // Pane 1 becomes active while its question is open and stays on screen until the answer comes.
  await expect.poll(() => new URLSearchParams(location.search).get("split-active")).toBe("one");
  await expect.element(pane(1)).toHaveAttribute("data-active-pane");
  answer(true);
  await expectPage(1, "/espace/ventes");
});

test("the view splits around the page that was asked for just before, though it isn't drawn yet", async () => {
  await openAt("/espace/crm");
  await expect.element(button("Vue scindée")).toBeVisible();
  writeHistoryState("/espace/rh", {}, false);
  // Dispatched directly, in the same turn as the history write, because an awaited click would
  // give React time to draw `/espace/rh` first. The split must start from the requested page, not
  // from `/espace/crm`, which is still on screen.
  button("Vue scindée")
    .element()
    .dispatchEvent(new MouseEvent("click", { bubbles: true }));
  await expectPage(1, "/espace/rh");
});

test("a pane goes back alone: past a page that was started afresh, and after a reload", async () => {
  const shown = await openAt("/espace/crm?split=3&split-left=/espace/crm&split-right=/espace/rh");
  await noteIn(1).fill("Appeler Rasoa");
  await pane(1).getByRole("link", { name: "Fiche" }).click();
  await noteIn(1).fill("Perdu");
  // Starting the page afresh drops "Perdu" but adds no step to go back through: one "Retour" leads
  // from `/espace/crm/12` straight to `/espace/crm` and its note.
  await pane(1).getByRole("button", { name: "Recommencer" }).click();
  await expect.element(noteIn(1)).toHaveValue("");
  await pane(1).getByRole("button", { name: "Retour" }).click();
  await expect.element(noteIn(1)).toHaveValue("Appeler Rasoa");
  await expectPage(2, "/espace/rh");

  await pane(2).getByRole("link", { name: "Fiche" }).click();
  await expectPage(2, "/espace/rh/12");
  // Mounting again without touching the address acts as a reload. Pane 2 must still know the page
  // before `/espace/rh/12`, though nothing in memory survived.
  await shown.unmount();
  await open();
  await expectPage(2, "/espace/rh/12");
  await pane(2).getByRole("button", { name: "Retour" }).click();
  await expectPage(2, "/espace/rh");
});

test("going back in one pane leaves another at the URL that it has replaced since", async () => {
  await openAt("/espace/crm?split=3&split-left=/espace/crm&split-right=/espace/rh");
  await pane(1).getByRole("link", { name: "Fiche" }).click();
  await expectPage(1, "/espace/crm/12");
  await pane(2).getByRole("button", { name: "Trier" }).click();
  await expect.element(pane(2).getByRole("button", { name: "Trier", pressed: true })).toBeVisible();
  // The entry returned to was written before the sort, with `/espace/rh` on the right. Only the
  // left pane may follow it; the right one keeps `?tri=nom`.
  window.history.back();
  const urls = () => ["split-left", "split-right"].map((param) => new URLSearchParams(location.search).get(param));
  await expect.poll(urls).toEqual(["/espace/crm", "/espace/rh?tri=nom"]);
});

test("pulling the bar between panes draws no page again, and stops before one is too narrow", async () => {
  await openAt("/espace/crm?split=3&split-left=/espace/crm&split-right=/espace/ventes");
  const renders = pane(1).getByRole("status");
  await expect.element(renders).toBeVisible();
  const before = renders.element().textContent;
  const bar = page.getByRole("separator");
  // The drop point lies near the far edge, yet the ratio stops at 70. The render count of pane 1
  // must not change, so the drag may resize a page but not render it.
  await userEvent.dragAndDrop(bar, button("Fermer le module 2"));
  await expect.element(bar).toHaveAttribute("aria-valuenow", "70");
  expect(renders.element().textContent).toBe(before);
  expect(new URLSearchParams(window.location.search).get("split-ratio")).toBe("70");

  // At the limit the first key changes nothing and the second takes 2 off: 70, 70, 68. Without the
  // limit the pair would cancel out at 70.
  await userEvent.keyboard("{ArrowRight}{ArrowLeft}");
  await expect.element(bar).toHaveAttribute("aria-valuenow", "68");
  expect(localStorage.getItem("brevantil:split-workspace:ratio")).toBe("68");
});

/**
 * An event built this way has `button` 0, which the handle requires, and the mouse type avoids the
 * long press that touch needs. Moves and releases go to `window`, where the drag listens.
 */
const pointer = (type: string, target: EventTarget, { x, y }: { x: number; y: number }) =>
  target.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: "mouse", clientX: x, clientY: y }));
const centre = (element: Element) => {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
};

test("a module goes to a pane by pulling it, or with the keyboard", async () => {
  await openAt("/espace/crm");
  const handle = button("Déplacer ventes vers un panneau");
  await expect.element(handle).toBeVisible();
  const start = centre(handle.element());
  pointer("pointerdown", handle.element(), start);
  // A move of 20px passes the 8px from which a press counts as a drag.
  pointer("pointermove", window, { ...start, x: start.x + 20 });
  const target = button("Déposer dans le panneau 2");
  await expect.element(target).toBeVisible();
  const end = centre(target.element());
  // Covers the whole screen above the targets, so the drop only works if the target is looked up
  // beneath the topmost element.
  const notification = document.body.appendChild(document.createElement("p"));
  notification.className = "fixed inset-0 z-10";
  pointer("pointermove", window, end);
  pointer("pointerup", window, end);
  notification.remove();
  await expectPage(1, "/espace/crm");
  await expectPage(2, "/espace/ventes");

  button("Déplacer rh vers un panneau").element().focus();
  await userEvent.keyboard("{Enter}");
  await expect.element(button("Déposer dans le panneau 1")).toHaveFocus();
  // From the first target, index 0, the down arrow leads to index 2, which is pane 3.
  await userEvent.keyboard("{ArrowDown}{Enter}");
  await expectPage(3, "/espace/rh");
});

test("a page that can't be opened leaves the one beside it as it is, and can be tried again", async () => {
  // Only the first load fails, so the retry gets the normal page. The note beside it shows that
  // the failure stays within its own pane.
  loadRarePage.mockRejectedValueOnce(new Error("hors ligne"));
  await openAt("/espace/crm?split=3&split-left=/espace/crm&split-right=/espace/audit");
  await noteIn(1).fill("Appeler Rasoa");
  await expect.element(pane(2).getByText("Cette page n’a pas pu être ouverte.")).toBeVisible();
  await pane(2).getByRole("button", { name: "Réessayer" }).click();
  await expectPage(2, "/espace/audit");
  await expect.element(noteIn(1)).toHaveValue("Appeler Rasoa");
});

test("`replace` scrolls its own pane to the top, unless told not to", async () => {
  await openAt("/espace/crm?split=3&split-left=/espace/crm&split-right=/espace/rh");
  // Both pages must be drawn first: without their 3000px block the panes couldn't be scrolled to
  // 500.
  await expectPage(1, "/espace/crm");
  await expectPage(2, "/espace/rh");
  const scrollers = [...document.querySelectorAll("[data-pane-scroller]")];
  for (const scroller of scrollers) scroller.scrollTo(0, 500);
  // A real click would scroll its button into view.
  const press = (name: string) =>
    pane(1)
      .getByRole("button", { name })
      .element()
      .dispatchEvent(new MouseEvent("click", { bubbles: true }));
  press("Trier");
  expect(scrollers.map(({ scrollTop }) => scrollTop)).toEqual([500, 500]);
  press("Suite");
  expect(scrollers.map(({ scrollTop }) => scrollTop)).toEqual([0, 500]);
});

test("a pane renders the rows below its edge, so that Tab finds the next one", async () => {
  await openAt("/espace/lieux?split=3&split-left=/espace/lieux&split-right=/espace/rh");
  // Twenty rows are at least 1280px high at the default font size. The count is polled because the
  // page loads asynchronously.
  await expect.poll(() => pane(1).getByRole("row").elements().length).toBeGreaterThan(20);
});
