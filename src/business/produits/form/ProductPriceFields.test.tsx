import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { ProductPriceFields } from "./ProductPriceFields";
import { emptyProductFormValues, productFormSchema } from "./productFormValues";

const Prices = () => (
  <AccountingCurrencyProvider currency="EUR">
    <ProductPriceFields
      form={useSchemaForm(productFormSchema, emptyProductFormValues, { latest: undefined, submit: async () => {} })}
    />
  </AccountingCurrencyProvider>
);

test("a price is typed key by key, through a point and through an empty field", async () => {
  await renderInEspace(<Prices />);
  const price = page.getByLabelText("Prix de vente");
  await price.click();
  await userEvent.keyboard("12.5");
  await expect.element(page.getByText("12,50 € (100 % du prix de vente)")).toBeVisible();

  await price.clear();
  await expect.element(page.getByText(": 0,00 €. Les prix")).toBeVisible();
  await userEvent.keyboard("7");
  await expect.element(price).toHaveValue("7");
});
