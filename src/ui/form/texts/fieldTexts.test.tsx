import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { useAction } from "../../data/useAction";
import { DateInput } from "../../inputs/DateInput";
import { NumberInput } from "../../inputs/NumberInput";
import { createFieldTexts, type FieldTexts } from "./createFieldTexts";
import { FieldTextsProvider } from "./useFieldText";

const send = vi.fn(async (_quantity: number | null) => {});

const Sample = ({ texts }: { texts: FieldTexts }) => {
  const [quantity, setQuantity] = useState<number | null>(3);
  const [day, setDay] = useState("2027-03-15");
  const action = useAction(async () => {
    if (await texts.settle()) await send(quantity);
  });
  return (
    <FieldTextsProvider texts={texts}>
      <NumberInput label="Quantité" value={quantity} onChange={setQuantity} disabled={action.isPending} />
      <DateInput label="Échéance" value={day} onChange={setDay} />
      <button type="button" onClick={() => action.run()}>
        Confirmer
      </button>
    </FieldTextsProvider>
  );
};

test("an unclear text is refused although the action disables its field, which keeps it", async () => {
  await renderInEspace(<Sample texts={createFieldTexts()} />);
  await page.getByLabelText("Quantité").fill("1.60.000");
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect
    .element(page.getByLabelText("Quantité"))
    .toHaveAccessibleDescription("Écrivez un nombre entier, comme 12500.");
  await expect.element(page.getByLabelText("Quantité")).toHaveValue("1.60.000");
  expect(send).not.toHaveBeenCalled();

  await page.getByLabelText("Quantité").fill("16");
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.poll(() => send.mock.calls).toEqual([[16]]);
});

test("a begun date is refused at each press, and its field is never taken for an emptied one", async () => {
  send.mockClear();
  await renderInEspace(<Sample texts={createFieldTexts()} />);
  await page.getByLabelText("Échéance").click({ position: { x: 20, y: 20 } });
  await userEvent.keyboard("{Backspace}");
  for (const _press of [1, 2, 3]) {
    await page.getByRole("button", { name: "Confirmer" }).click();
    await expect.element(page.getByLabelText("Échéance")).toHaveAccessibleDescription(/^Complétez cette date/);
    // As after each refusal, the field has the focus again; the next press takes it away.
    await page.getByLabelText("Échéance").click({ position: { x: 20, y: 20 } });
  }
  expect(send).not.toHaveBeenCalled();
});

test("a text that was left with its page comes back, and one that was left with its field alone doesn’t count", async () => {
  const texts = createFieldTexts();
  const Page = ({ fields }: { fields: string[] }) => (
    <FieldTextsProvider texts={texts}>
      {fields.map((name) => (
        <NumberInput key={name} name={name} label={name} value={3} onChange={() => {}} />
      ))}
      <NumberInput label="Sans nom" value={3} onChange={() => {}} />
    </FieldTextsProvider>
  );
  const { rerender } = await renderInEspace(<Page fields={["Prix", "Remise"]} />);
  const price = page.getByLabelText("Prix");
  await price.fill("1.60.000");
  await page.getByLabelText("Remise").fill("1.2.3");
  await rerender(<Page fields={["Prix"]} />);
  expect(await texts.settle()).toBe(false);
  await page.getByLabelText("Sans nom").fill("1.2.3");
  await rerender(<p>Liste</p>);
  expect(await texts.settle()).toBe(false);

  await rerender(<Page fields={["Prix", "Remise"]} />);
  await expect.element(price).toHaveValue("1.60.000");
  await expect.element(price).toHaveAccessibleDescription("Écrivez un nombre entier, comme 12500.");
  await expect.element(page.getByLabelText("Remise")).toHaveValue("3");
  await expect.element(page.getByLabelText("Sans nom")).toHaveValue("3");
  await price.fill("160");
  expect(await texts.settle()).toBe(true);
});
