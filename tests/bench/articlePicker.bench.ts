import { articles } from "@platform/areas/business/articles/articleRecords";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { type Scenario, timeTyping } from "./scenario";

export default {
  name: "a key in the article picker",
  unit: "products",
  sizes: [20, 5000],
  limit: 2,
  measure: async ({ platform, openInEspace }, size) => {
    const products = ownedBy(platform.store, demo.epicerie)(articles);
    const { id: _, ...model } = products.require(1);
    platform.store.transaction(() => {
      for (const { id } of products.all()) products.change(id, { active: false });
      for (let count = 0; count < size; count += 1)
        products.add({ ...model, name: `Confiture de goyave ${count}`, sku: `CONF-${count}`, active: true });
    });

    const page = await openInEspace("hanta", "/espace/kit");
    await page.getByRole("combobox", { name: "Produit ou service" }).focus();
    await page.getByRole("option", { name: /Confiture de goyave 0/ }).waitFor();
    // Every product keeps matching: the worst case.
    return timeTyping(page, "Confiture");
  },
} satisfies Scenario;
