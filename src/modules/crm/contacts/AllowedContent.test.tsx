import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { AllowedContent } from "./AllowedContent";

test("what was typed outlives a right that is taken away and given back", async () => {
  const form = (isAllowed: boolean) => (
    <AllowedContent isAllowed={isAllowed} refusal="Action non autorisée">
      <input aria-label="Nom" />
    </AllowedContent>
  );
  const screen = await render(form(true));
  const field = screen.getByLabelText("Nom");
  await field.fill("Durand");
  await screen.rerender(form(false));
  await expect.element(screen.getByText("Action non autorisée")).toBeVisible();
  await expect.element(field).not.toBeVisible();
  await screen.rerender(form(true));
  await expect.element(field).toHaveValue("Durand");
});
