import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useRef, useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { useAction } from "../data/useAction";
import { DateInput } from "../inputs/DateInput";
import { NumberInput } from "../inputs/NumberInput";
import { refuseUnclearFields } from "./refuseUnclearFields";

const send = vi.fn(async (_quantity: number | null) => {});

/** As in a document, the action that reads the fields disables them. */
const Sample = () => {
  const form = useRef<HTMLFormElement>(null);
  const [quantity, setQuantity] = useState<number | null>(3);
  const [day, setDay] = useState("2027-03-15");
  const action = useAction(async () => {
    await refuseUnclearFields(form.current);
    await send(quantity);
  });
  return (
    <form ref={form}>
      <NumberInput label="Quantité" value={quantity} onChange={setQuantity} disabled={action.isPending} />
      <DateInput label="Échéance" value={day} onChange={setDay} disabled={action.isPending} />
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

test("a begun date is refused at each press, and its field is never taken for an emptied one", async () => {
  send.mockClear();
  await renderInEspace(<Sample />);
  await page.getByLabelText("Échéance").click({ position: { x: 20, y: 20 } });
  await userEvent.keyboard("{Backspace}");
  for (const _press of [1, 2, 3]) {
    await page.getByRole("button", { name: "Confirmer" }).click();
    await expect.element(page.getByRole("alert").first()).toHaveTextContent("Complétez cette date");
    // As after each refusal, the field has the focus again; the next press takes it away.
    await page.getByLabelText("Échéance").click({ position: { x: 20, y: 20 } });
  }
  expect(send).not.toHaveBeenCalled();
});
