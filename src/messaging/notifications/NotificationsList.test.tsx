/*
 * Runs the real provider and list in a browser against a stubbed platform. Each stub answers both
 * the count and the list, and reads its variables at every request, so a test changes the server's
 * state by assigning them and then sends a socket event or presses a button to have it loaded.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { setAppNavigate, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { NotificationsList } from "./NotificationsList";
import { NotificationsProvider, useNotifContext } from "./NotificationsProvider";

/**
 * The tags in the title check that it is shown as plain text. The route is one of the in-app
 * patterns set before each test, so opening it goes through the navigate mock.
 */
const notification = {
  notificationId: 4,
  typeCode: "stockLow",
  typeDescription: null,
  porteeDefaut: null,
  titre: "<b>Stock bas</b>",
  message: null,
  data: { sender: { nomEspace: "Épicerie" }, route: "/comptes/profil" },
  portee: "espace",
  lu: false,
  createdAt: "2026-01-01T08:00:00Z",
  readAt: null,
};
const read = { ...notification, notificationId: 3, titre: "Bienvenue", lu: true };

/**
 * One mock for the whole file; only the first test looks at its calls.
 */
const navigate = vi.fn();
beforeEach(() => {
  setAppNavigate(navigate);
  setInAppRoutePatterns(["/comptes/profil"]);
});

/**
 * The address is a notifications path, which by itself lets the provider load the list.
 */
const open = () =>
  renderInEspace(
    <NotificationsProvider ModuleLogo={() => null}>
      <NotificationsList />
    </NotificationsProvider>,
    { url: "/notifications", bootstrap: null },
  );

const rows = page.getByRole("listitem");

test("a press marks a notification read and opens what it is about; a refusal is told", async () => {
  let list = [notification, read];
  const requests = stubPlatform((request) => {
    // Every change is refused, which shows that navigation doesn't wait for the read mark to
    // succeed.
    if (request.method !== "GET") return refusal(403, "forbidden", "Cette action est refusée.");
    // Follows the list: once only the read one is left the count is 0, which the "Vous avez tout
    // lu." at the end needs.
    const unread = list.filter(({ lu }) => !lu).length;
    return success(pathOf(request) === "/notifications/count" ? { total: 2, unread } : list);
  });
  const { receive } = await open();
  await expect.element(rows.first()).toHaveTextContent("Épicerie, <b>Stock bas</b>");
  await page.getByRole("button", { name: "Épicerie, <b>Stock bas</b>" }).click();
  const toast = page.getByRole("alert");
  await expect.element(toast).toHaveTextContent("Cette action est refusée.");
  await expect.element(toast).not.toBeInTheDocument();
  // One press sends a single POST, for the pressed notification.
  expect(requests.filter(({ method }) => method === "POST").map(pathOf)).toEqual(["/notifications/4/lu"]);
  expect(navigate).toHaveBeenCalledWith("/comptes/profil", expect.anything());

  // The change reaches the screen through the event alone; nothing is pressed.
  list = [read];
  receive("notification:changed");
  await expect.poll(() => rows.elements()).toHaveLength(1);

  await page.getByRole("button", { name: "Affichage des notifications" }).click();
  await page.getByRole("menuitem", { name: "Non lues" }).click();
  await expect.element(page.getByText("Vous avez tout lu.")).toBeVisible();
});

test("an unread notification is found behind a hundred others", async () => {
  // Ids run from 200 down to 91, and the only unread one is at index 105, so its id is 95.
  const all = Array.from({ length: 110 }, (_, index) => ({ ...read, notificationId: 200 - index, lu: index !== 105 }));
  stubPlatform((request) => {
    if (pathOf(request) === "/notifications/count") return success({ total: all.length, unread: 1 });
    // Offset 100 gives the last ten rows, with the unread one among them: it arrives with the
    // sixth page.
    const offset = Number(new URL(request.url).searchParams.get("offset"));
    return success(all.slice(offset, offset + 20));
  });
  await open();
  await expect.element(rows.first()).toBeVisible();
  await page.getByRole("button", { name: "Affichage des notifications" }).click();
  await page.getByRole("menuitem", { name: "Non lues" }).click();
  // Nothing here scrolls, so the earlier pages must load by themselves until the unread one is
  // reached.
  await expect.poll(() => rows.elements()).toHaveLength(1);
});

test("a list that can't be loaded is loaded again on demand", async () => {
  let isAvailable = false;
  // The count fails along with the list, but the message is shown once, from the list's error.
  stubPlatform(() => (isAvailable ? success([]) : refusal(500, "internalError", "La plateforme est en panne.")));
  await open();
  await expect.element(page.getByText("La plateforme est en panne.")).toBeVisible();
  // Set before the press, so that the request it causes is the first to succeed.
  isAvailable = true;
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(page.getByText("Pas de notification")).toBeVisible();
});

// The path "/espace" doesn't show notifications, so only the provider's number of open lists keeps
// the query enabled: 1 for the list, 2 when the panel opens, 1 again when it closes. A plain
// open-or-closed flag would end as closed, and the event would no longer reload the list.
test("the list of a pane still follows once the panel beside it has closed", async () => {
  let list = [notification, read];
  stubPlatform((request) =>
    success(pathOf(request) === "/notifications/count" ? { total: list.length, unread: 0 } : list),
  );
  // A press focuses the button before its click fires, so one press opens the panel and then
  // closes it.
  const Bell = () => {
    const { openPanel, closePanel } = useNotifContext();
    return (
      <button type="button" onFocus={openPanel} onClick={closePanel}>
        Ouvrir et fermer
      </button>
    );
  };
  const { receive } = await renderInEspace(
    <NotificationsProvider ModuleLogo={() => null}>
      <NotificationsList />
      <Bell />
    </NotificationsProvider>,
    { url: "/espace" },
  );
  await expect.poll(() => rows.elements()).toHaveLength(2);
  await page.getByRole("button", { name: "Ouvrir et fermer" }).click();
  list = [read];
  receive("notification:changed");
  await expect.poll(() => rows.elements()).toHaveLength(1);
});
