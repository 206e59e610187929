import { useState } from "react";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { CreationPanel } from "./CreationPanel";

const texts = { open: "Créer une unité", close: "Annuler", name: "Nom", code: "Code", add: "Ajouter" };

const RefusedUnit = () => {
  const [error, setError] = useState<string | null>(null);
  const refuse = async () => {
    setError("Une autre unité porte déjà ce code.");
    return false;
  };
  return (
    <div style={{ paddingBlock: 600 }}>
      <CreationPanel texts={texts} longestCode={32} isPending={false} error={error} onCreate={refuse} />
    </div>
  );
};

test("a refusal is in sight on a phone held sideways", async () => {
  await page.viewport(844, 240);
  await render(<RefusedUnit />);
  await page.getByRole("button", { name: "Créer une unité" }).click();
  await userEvent.keyboard("Sac{Tab}sac{Enter}");
  await expect.element(page.getByRole("alert")).toBeInViewport({ ratio: 1 });
});
