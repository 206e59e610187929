/*
 * Checks, in a browser, two ways in which a copy can go wrong between its preparation and its
 * confirmation: the medium disappears, or the server refuses. prepareCopy plays the steps up to
 * the open dialog against a stubbed platform, and each test goes on from there.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { Transfers } from "./Transfers";

const pcId = "6f1d3c1e-58a2-4b7e-9d40-2a7c5be0f311";
/**
 * With a capacity of 0 the card draws no usage bar.
 */
const key = {
  ...{ id: "1", name: "Clé USB", storageName: "E:", transport: "usb", fileSystem: "exFAT", state: "ready" },
  ...{ capacityBytes: 0, freeBytes: 0, error: null },
};
const film = { entityType: "movie", entityId: 7, titrePrincipal: "Le Phare", anneeSortie: 2025 };

/** The panel with the film's copy waiting for its confirmation; every copy is refused. */
const prepareCopy = async () => {
  // The stub answers with this same object each time, so a test can change it and have the next
  // fetch return the change.
  const computer = { id: pcId, label: "Comptoir", connected: true, observedAt: "2026-01-10T10:00:00Z", targets: [key] };
  const requests = stubPlatform((request) => {
    if (request.method === "POST") return refusal(500, "internalError", "Panne");
    return success(
      pathOf(request).endsWith("/transfers")
        ? { computers: [computer], operations: [] }
        : { label: "Comptoir", connected: true, latest: null, inventory: [film] },
    );
  });
  const { receive } = await renderInEspace(<Transfers pcId={pcId} />);
  await page.getByRole("button", { name: /Clé USB/ }).click();
  // Filled after the key is clicked, since choosing a medium resets the folder. The trailing space
  // is deliberate: leaving the field trims it to "Films", which both tests check.
  await page.getByRole("textbox", { name: "Dossier de destination" }).fill("Films ");
  await page.getByRole("checkbox", { name: "Le Phare · Film" }).click();
  await page.getByRole("button", { name: "Préparer la copie" }).click();
  const confirm = page.getByRole("button", { name: "Confirmer" });
  await expect.element(confirm).toBeEnabled();
  return { computer, requests, receive, confirm };
};

test("a key that is unplugged before the confirmation leaves the dialog open, and nothing to confirm", async () => {
  const { computer, receive, confirm } = await prepareCopy();
  computer.targets = [];
  // The event makes the overview load again, now without the key.
  receive("mediathequeTransfersChanged", { espaceId: 1 });
  await expect.element(confirm).toBeDisabled();
  await expect.element(page.getByRole("dialog")).toHaveTextContent("Clé USB · E: · Films");
  await expect.element(page.getByText("Ce support n’est plus sélectionné")).toBeVisible();
});

test("a copy that failed is sent again under the same id", async () => {
  const { requests, confirm } = await prepareCopy();
  // Each request is cloned before its body is read, because a body can be read only once and the
  // poll reads them repeatedly.
  const sentOrders = () =>
    Promise.all(requests.filter(({ method }) => method === "POST").map((sent) => sent.clone().json()));
  await confirm.click();
  await expect.element(page.getByText("Panne")).toBeVisible();
  await confirm.click();
  await expect.poll(async () => (await sentOrders()).length).toBe(2);
  const [first, second] = await sentOrders();
  expect(first).toMatchObject({ folder: "Films" });
  // Equality covers the id: it is forgotten only after a success, so the refused order keeps it.
  expect(second).toEqual(first);
});
