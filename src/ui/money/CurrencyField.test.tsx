import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { CurrencyField } from "./CurrencyField";

/** A price that is stored, and what the field has made of it. */
const showPrice = async (currency: string, stored: number | null = null) => {
  const price = { current: stored };
  const Price = () => {
    const [value, setValue] = useState(stored);
    price.current = value;
    return <CurrencyField placeholder="Prix de vente" currency={currency} value={value} onChange={setValue} />;
  };
  await render(<Price />);
  return { field: page.getByLabelText("Prix de vente"), price };
};

const typeKeyByKey = (text: string) => userEvent.keyboard(text);
const paste = async (text: string) => {
  const field = document.activeElement;
  await render(<input aria-label="Source" defaultValue={text} />);
  await page.getByLabelText("Source").click();
  await userEvent.keyboard("{Control>}ac{/Control}");
  if (field instanceof HTMLElement) field.focus();
  await userEvent.keyboard("{Control>}av{/Control}");
};

const cases: [text: string, price: number | null, shown: string][] = [
  ["1500000", 1_500_000, "1500000"],
  ["1.500.000", 1_500_000, "1500000"],
  ["1,250,000.00", 1_250_000, "1250000"],
  ["1.234,50", 1234.5, "1234,50"],
  ["12,5", 12.5, "12,50"],
  ["2,5k", 2500, "2500"],
];

test.each(cases)(
  "%s, typed or pasted in euros, stands as it is until the field is left",
  async (text, price, shown) => {
    for (const write of [typeKeyByKey, paste]) {
      const { field, price: saved } = await showPrice("EUR");
      await field.last().click();
      await write(text);
      await expect.element(field.last()).toHaveValue(text);
      await userEvent.tab();
      await expect.element(field.last()).toHaveValue(shown);
      expect(saved.current).toBe(price);
    }
  },
);

test.each(["MGA", "EUR"])("a point put into a price in %s changes it only once it makes sense", async (currency) => {
  const { field, price } = await showPrice(currency, 1_600_000);
  await field.click();
  await userEvent.keyboard("{Home}{ArrowRight}.");
  await expect.element(field).toHaveValue("1.600000");
  // The caret stays where it was.
  await userEvent.keyboard("{ArrowRight}{ArrowRight}{ArrowRight}");
  expect(field.element()).toHaveProperty("selectionStart", 5);
  await userEvent.tab();
  await expect.element(field).toHaveValue("1.600000");
  await expect.element(field).toHaveAccessibleDescription("Écrivez 12500 ou 12,5.");
  expect(price.current).toBe(1_600_000);
  await field.click();
  await userEvent.keyboard("{Home}{ArrowRight}{ArrowRight}{ArrowRight}{ArrowRight}{ArrowRight}.{Tab}");
  await expect.element(field).toHaveValue("1600000");
  await expect.element(field).toBeValid();
  expect(price.current).toBe(1_600_000);
});

test.each([
  ["12.500", "Écrivez 12500 ou 12,5."],
  ["-20 €", "Ce montant ne peut pas être négatif."],
])("the price %s leaves the former one, and not a piece of itself", async (text, sentence) => {
  const { field, price } = await showPrice("EUR", 12_500);
  await field.click();
  await userEvent.keyboard(`{Control>}a{/Control}${text}{Tab}`);
  await expect.element(field).toHaveAccessibleDescription(sentence);
  expect(price.current).toBe(12_500);
});

test("a price that may not be missing stays until another one stands there", async () => {
  const onChange = vi.fn();
  await render(
    <CurrencyField placeholder="Prix" currency="EUR" value={12_500} onChange={onChange} emptied="Saisissez le prix." />,
  );
  const field = page.getByLabelText("Prix");
  await field.fill("");
  await userEvent.tab();
  await expect.element(field).toHaveAccessibleDescription("Saisissez le prix.");
  expect(onChange).not.toHaveBeenCalled();
});

test("a disabled field shows its price, and what was typed once it is enabled again", async () => {
  const price = (disabled: boolean) => (
    <CurrencyField placeholder="Prix" currency="EUR" value={12_500} onChange={() => {}} disabled={disabled} />
  );
  const { rerender } = await render(price(false));
  const field = page.getByLabelText("Prix");
  await field.fill("12.5.0");
  await userEvent.tab();
  await rerender(price(true));
  await expect.element(field).toHaveValue("12\u202f500");
  await expect.element(field).toBeValid();
  await rerender(price(false));
  await expect.element(field).toHaveValue("12.5.0");
  await expect.element(field).toBeInvalid();
});

test.each([
  [1234.5, "MGA", "1\u202f235\u00a0Ar"],
  [-0.5, "MGA", "-1\u00a0Ar"],
  [1.005, "EUR", "1,01\u00a0€"],
  ["12.345", "EUR", "12,35\u00a0€"],
])("this browser writes %s %s as %s", (amount, currency, formatted) =>
  expect(formatAccountingAmount(amount, currency)).toBe(formatted),
);
