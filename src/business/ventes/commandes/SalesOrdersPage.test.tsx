import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import SalesOrdersPage from "./SalesOrdersPage";

const allRights = bootstrapOf(1, [activeModuleOf(1, "facturation")]);
const withoutInvoicing = bootstrapOf(1);

test.for([
  { status: "draft", bootstrap: allRights, offered: ["Aperçu PDF", "Confirmer", "Supprimer brouillon"] },
  { status: "draft", number: "DEV-7", bootstrap: allRights, offered: ["Aperçu PDF", "Confirmer"] },
  { status: "delivered", bootstrap: allRights, offered: ["Aperçu PDF", "Facturer"] },
  { status: "delivered", bootstrap: withoutInvoicing, offered: ["Aperçu PDF"] },
  { status: "on_hold", bootstrap: allRights, offered: ["Aperçu PDF"] },
])("a sale that is $status offers $offered", async ({ status, number = null, bootstrap, offered }) => {
  stubPlatform(() => success([{ id: 7, number, status, total: 100, currency: "MGA" }]));
  await renderInEspace(<SalesOrdersPage />, { bootstrap });
  await page.getByRole("button", { name: /^Actions sur la vente/ }).click();

  const enabledItems = page.getByRole("menuitem", { disabled: false });
  await expect.poll(() => enabledItems.elements().map(({ textContent }) => textContent)).toEqual(offered);
});
