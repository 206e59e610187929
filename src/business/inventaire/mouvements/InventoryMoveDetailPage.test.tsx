import { json, stubPlatform } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { useWorkspaceRouter, WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import InventoryMoveDetailPage from "./InventoryMoveDetailPage";

const reception = { inventoryMoveId: 1, moveType: "in", quantity: 3, productName: "Riz", status: "done" };

const MovePane = ({ id }: { id: string }) => (
  <WorkspaceRouteProvider value={{ router: useWorkspaceRouter(), pathname: "/espace", search: "", params: { id } }}>
    <InventoryMoveDetailPage />
  </WorkspaceRouteProvider>
);

test("a move and its cancel button go when the next one fails to load", async () => {
  stubPlatform(({ url }) => {
    if (url.includes("/audit")) return json(200, []);
    return url.endsWith("/1") ? json(200, reception) : json(404, { error: "Ce mouvement n’existe pas." });
  });
  const { rerender } = await renderInEspace(<MovePane id="1" />);
  const cancel = page.getByRole("button", { name: "Annuler" });
  await expect.element(cancel).toBeVisible();

  await rerender(<MovePane id="2" />);
  await expect.element(page.getByText("Mouvement introuvable")).toBeVisible();
  await expect.element(cancel).not.toBeInTheDocument();
});
