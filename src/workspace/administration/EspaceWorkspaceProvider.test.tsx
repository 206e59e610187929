import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { EntitlementsProvider } from "@/core/workspace/contextEntitlements";
import {
  EspaceActiveContext,
  type EspaceActiveContextValue,
  useEspaceActive,
} from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { EspaceWorkspaceProvider } from "./EspaceWorkspaceProvider";

const NameField = () => useMay()("espace.profile.update") && <input aria-label="Nom" />;

type SelectionProps = { espaceId: number; selectionStatus: EspaceActiveContextValue["selectionStatus"] };

const FormInSelection = ({ espaceId, selectionStatus }: SelectionProps) => {
  const bootstrap = bootstrapOf(espaceId);
  return (
    <EspaceActiveContext value={{ ...useEspaceActive(), bootstrap, contexte: bootstrap.contexte, selectionStatus }}>
      <EntitlementsProvider>
        <EspaceWorkspaceProvider>
          <NameField />
        </EspaceWorkspaceProvider>
      </EntitlementsProvider>
    </EspaceActiveContext>
  );
};

test("a form and its right stay while the workspace is read again or can't be, and start afresh in another one", async () => {
  const shown = await renderInEspace(<FormInSelection espaceId={1} selectionStatus="single" />);
  const name = page.getByLabelText("Nom");
  await name.fill("Rasoa");
  for (const status of ["loading", "networkError", "single"] as const) {
    await shown.rerender(<FormInSelection espaceId={1} selectionStatus={status} />);
    await expect.element(name).toHaveValue("Rasoa");
  }
  await shown.rerender(<FormInSelection espaceId={2} selectionStatus="single" />);
  await expect.element(name).toHaveValue("");
});
