import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useRef, useState } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { useAction } from "../data/useAction";
import { NumberInput } from "../inputs/NumberInput";
import { refuseUnclearFields } from "./refuseUnclearFields";

const send = vi.fn(async (_quantity: number | null) => {});

/** As in a document, the action that reads the fields disables them. */
const Sample = () => {
  const form = useRef<HTMLFormElement>(null);
  const [quantity, setQuantity] = useState<number | null>(3);
  const action = useAction(async () => {
    await refuseUnclearFields(form.current);
    await send(quantity);
  });
  return (
    <form ref={form}>
      <NumberInput label="Quantité" value={quantity} onChange={setQuantity} disabled={action.isPending} />
      <button type="button" onClick={() => action.run()}>
        Confirmer
      </button>
      <p role="alert">{action.error}</p>
    </form>
  );
};

test("an unclear text is refused although the action disables its field, which keeps it", async () => {
  await renderInEspace(<Sample />);
  await page.getByLabelText("Quantité").fill("1.60.000");
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.element(page.getByRole("alert").first()).toHaveTextContent("Écrivez un nombre entier, comme 12500.");
  await expect.element(page.getByLabelText("Quantité")).toHaveValue("1.60.000");
  expect(send).not.toHaveBeenCalled();

  await page.getByLabelText("Quantité").fill("16");
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.poll(() => send.mock.calls).toEqual([[16]]);
});
