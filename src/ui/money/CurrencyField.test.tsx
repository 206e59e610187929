import { useState } from "react";
import { expect, test } from "vitest";
import { type Locator, page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { CurrencyField } from "./CurrencyField";

const showPrice = async (currency: string) => {
  const reported: string[] = [];
  const Price = () => {
    const [price, setPrice] = useState("");
    const change = (next: string) => {
      reported.push(next);
      setPrice(next);
    };
    return <CurrencyField placeholder="Prix de vente" currency={currency} value={price} onChange={change} />;
  };
  await render(<Price />);
  return { field: page.getByLabelText("Prix de vente"), reported };
};

const paste = async (field: Locator, text: string) => {
  await render(<input aria-label="Source" defaultValue={text} />);
  await page.getByLabelText("Source").click();
  await userEvent.keyboard("{Control>}ac{/Control}");
  await field.click();
  await userEvent.keyboard("{Control>}av{/Control}");
};

test.each([
  ["EUR", "12,5", "12.5"],
  ["EUR", "3.456", "3.45"],
  ["EUR", "-5", "5"],
  ["EUR", "1,5k", "1500"],
  ["MGA", "12,5", "12"],
  ["MGA", "2k", "2000"],
  ["MGA", "2,5k", "2500"],
  ["MGA", "125.000", "125000"],
  ["MGA", "1.500.000", "1500000"],
  ["MGA", "1 500 000", "1500000"],
  ["MGA", "125.0", "125"],
])("in %s, typing %s gives %s", async (currency, typed, amount) => {
  const { field, reported } = await showPrice(currency);
  await userEvent.type(field, typed);
  expect(reported.at(-1)).toBe(amount);
});

test("decimals stand after a comma, as in the totals", async () => {
  const { field } = await showPrice("EUR");
  await userEvent.type(field, "1234.5");
  await expect.element(field).toHaveValue("1234,5");
  await userEvent.type(field, "0{Tab}");
  await expect.element(field).toHaveValue("1234,50");
});

test.each([
  ["EUR", formatAccountingAmount(1234.5, "EUR"), "1234.50"],
  ["MGA", "1500 MGA", "1500"],
  ["MGA", "1.500", "1500"],
  ["MGA", "1.5k", "1500"],
  ["MGA", "1.500.000", "1500000"],
  ["MGA", "1,500,000 Ar", "1500000"],
  ["MGA", "1.500,75", "1500"],
  ["MGA", "12,50 Ar", "12"],
  ["EUR", "1.234,50", "1234.50"],
  ["EUR", "1,234.50", "1234.50"],
  ["KWD", "1.500", "1.500"],
])("in %s, pasting %s gives %s", async (currency, pasted, amount) => {
  const { field, reported } = await showPrice(currency);
  await paste(field, pasted);
  expect(reported.at(-1)).toBe(amount);
});

test.each([
  ["EUR", "1.2.3"],
  ["EUR", "1,23.4,5"],
  ["EUR", "12.03.2025"],
  ["EUR", "1,500"],
])("in %s, pasting the unclear %s changes nothing", async (currency, pasted) => {
  const { field, reported } = await showPrice(currency);
  await field.fill("7");
  await paste(field, pasted);
  await expect.element(field).toHaveValue("7");
  expect(reported).toEqual(["7"]);
});

test.each([
  [1234.5, "MGA", "1\u202f235\u00a0Ar"],
  [-0.5, "MGA", "-1\u00a0Ar"],
  [1.005, "EUR", "1,01\u00a0€"],
  ["12.345", "EUR", "12,35\u00a0€"],
])("this browser writes %s %s as %s", (amount, currency, formatted) =>
  expect(formatAccountingAmount(amount, currency)).toBe(formatted),
);
