import { articles } from "@platform/areas/business/articles/articleRecords";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { type Scenario, timeTyping } from "./scenario";

export default {
  name: "a key in the products’ search",
  unit: "products",
  sizes: [20, 5000],
  limit: 2,
  measure: async ({ platform: { store }, openInEspace }, size) => {
    const products = ownedBy(store, demo.epicerie)(articles);
    const { id: _, ...model } = products.require(products.all()[0]?.id);
    store.transaction(() => {
      for (const { id } of products.all()) products.remove(id);
      for (let count = 0; count < size; count += 1)
        products.add({ ...model, name: `Confiture ${count}`, sku: `CONF-${count}` });
    });

    const page = await openInEspace("hanta", "/espace/produits");
    await page.getByRole("button", { name: "CONF-5", exact: true }).waitFor();
    await page.getByRole("searchbox").focus();
    // Every product keeps matching: the worst case.
    return timeTyping(page, "Confiture");
  },
} satisfies Scenario;
