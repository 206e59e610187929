import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { ProductAttributesEditor } from "./ProductAttributesEditor";

const Editor = () => {
  const [attributes, setAttributes] = useState<Record<string, string>>({ Couleur: "42", Taille: "M" });
  return (
    <>
      <ProductAttributesEditor attributes={attributes} onChange={setAttributes} />
      <output>{JSON.stringify(attributes)}</output>
    </>
  );
};

test.each([
  ["Taille max{Tab}4", { Taille: "M", "Taille max": "4" }],
  ["Taille{Enter}", { Taille: "42" }],
])("a key typed as %s is applied once, when it is whole", async (keys, attributes) => {
  await renderInEspace(<Editor />);
  await page.getByLabelText("Caractéristique", { exact: true }).first().clear();
  await userEvent.keyboard(keys);
  await expect.element(page.getByRole("status").last()).toHaveTextContent(JSON.stringify(attributes));
});
