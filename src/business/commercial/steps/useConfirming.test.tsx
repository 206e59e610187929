import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { hanta } from "@tests/helpers/components/testPerson";
import { Activity, useState } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { Button } from "@/ui/buttons/Button";
import { nameDocument } from "@/ui/form/autosave/createAutosave";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { createDocumentEditor } from "../form/createDocumentEditor";
import { documentEditors } from "../form/documentEditors";
import { useConfirming } from "./useConfirming";

const quote = {
  ...{ id: 7, partnerId: 3, orderDate: "2026-03-01", validUntil: null, currency: "MGA", notes: "", status: "draft" },
  lines: [
    { articleId: null, description: "Pose", quantity: 2, unitPrice: 100, discountRate: 0, taxRate: 0, taxId: null },
  ],
};

const ConfirmButton = () => {
  const { run } = useConfirming();
  return (
    <button type="button" onClick={() => run(7)}>
      Confirmer
    </button>
  );
};

const owner = `${hanta.utilisateurId}:1`;
const name = nameDocument({ kind: "ventes", owner, id: 7 });

test("a quote isn't confirmed from the list while what was typed in it can't be saved", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  let isRefused = true;
  const requests = stubPlatform(({ method }) =>
    method === "PUT" && isRefused ? refusal(400, "invalidPayload") : success(quote),
  );
  await renderInEspace(<ConfirmButton />);
  const editor = documentEditors.open(name, () =>
    createDocumentEditor({ module: "ventes", owner, espaceId: 1, currency: "MGA", today: "2026-03-01", toOpen: 7 }),
  );
  await editor.load();
  editor.edit(() => ({ notes: "Livrer mardi" }));

  const isConfirmed = () => requests.map(pathOf).some((path) => path.endsWith("/confirm"));
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.element(page.getByText("Les dernières modifications de ce document")).toBeVisible();
  expect(isConfirmed()).toBe(false);

  isRefused = false;
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.poll(isConfirmed).toBe(true);
  const writes = requests.filter(({ method }) => method !== "GET");
  expect(writes.slice(-2).map(({ method }) => method)).toEqual(["PUT", "POST"]);
});

/** A pane that shows the list after the quote, which it keeps. */
const Pane = () => {
  const [isListShown, showList] = useState(false);
  return (
    <>
      <Activity mode={isListShown ? "hidden" : "visible"}>
        <form data-document={name}>
          <NumberInput label="Prix" value={25000} onChange={() => {}} />
        </form>
      </Activity>
      {isListShown ? <ConfirmButton /> : <Button onClick={() => showList(true)}>Devis</Button>}
    </>
  );
};

test("a quote that its pane has left isn't confirmed while one of its texts is unclear", async () => {
  const requests = stubPlatform(() => success(quote));
  await renderInEspace(<Pane />);
  await page.getByLabelText("Prix").fill("1.60.000");
  await page.getByRole("button", { name: "Devis" }).click();
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.element(page.getByText("Les dernières modifications de ce document")).toBeVisible();
  expect(requests.filter(({ method }) => method !== "GET")).toEqual([]);
});
