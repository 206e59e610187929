import { bootstrapOf } from "@tests/helpers/testEspaces";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ToastHost } from "@/ui/toasts/ToastHost";
import { EspaceWorkspaceProvider, useEspaceWorkspace } from "./EspaceWorkspaceProvider";

/** What the providers around say at the moment. */
let espaceId = 1;
let status = "ready";

vi.mock("@/core/workspace/contextEspaceActive", () => ({
  useEspaceActive: () => ({ contexte: bootstrapOf(espaceId).contexte, selectionStatus: status }),
}));
vi.mock("@/core/workspace/contextEntitlements", () => ({
  useEntitlements: () => ({ espacePermissions: bootstrapOf(espaceId).permissions, entitlementsStatus: status }),
}));

test("a form stays while the workspace is read again or can't be, and starts afresh in another one", async () => {
  const form = () => (
    <EspaceWorkspaceProvider>
      <input aria-label="Nom" />
    </EspaceWorkspaceProvider>
  );
  const shown = await render(form());
  const name = page.getByLabelText("Nom");
  await name.fill("Rasoa");
  for (status of ["loading", "networkError", "ready"]) {
    await shown.rerender(form());
    await expect.element(name).toHaveValue("Rasoa");
  }
  espaceId = 2;
  await shown.rerender(form());
  await expect.element(name).toHaveValue("");
});

test("changes run one at a time, and each one tells how it ended", async () => {
  const action = vi.fn<() => Promise<unknown>>();
  const Members = () => {
    const { runMutation, actionPending } = useEspaceWorkspace();
    const invite = () => runMutation(action, "Invitation envoyée.");
    return (
      <button type="button" disabled={actionPending} onClick={() => Promise.all([invite(), invite()])}>
        Inviter
      </button>
    );
  };
  await render(
    <>
      <EspaceWorkspaceProvider>
        <Members />
      </EspaceWorkspaceProvider>
      <ToastHost />
    </>,
  );
  const invite = page.getByRole("button", { name: "Inviter" });
  await invite.click();
  await invite.click();
  await expect.poll(() => page.getByText("Invitation envoyée.").elements()).toHaveLength(2);
  expect(action).toHaveBeenCalledTimes(2);

  action.mockRejectedValue(" ");
  await invite.click();
  await expect.element(page.getByText("Une erreur inattendue est survenue.")).toBeVisible();
});
