import { lieuRecords } from "@platform/areas/workspace/lieux";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { type Scenario, timeTyping } from "./scenario";

export default {
  name: "a key in a list’s search",
  unit: "rows",
  sizes: [10, 1000],
  limit: 2,
  measure: async ({ platform, openInEspace }, size) => {
    const places = ownedBy(platform.store, demo.epicerie)(lieuRecords);
    const { id: _, ...model } = places.require(String(demo.entrepot), "The demo store is missing.");
    for (let count = places.all().length; count < size; count += 1) places.add({ ...model, nom: `Boutique ${count}` });

    const page = await openInEspace("hanta", "/espace/lieux");
    await page.getByRole("button", { name: "Modifier Boutique 5", exact: true }).waitFor();
    await page.getByRole("searchbox").focus();
    // Nearly every row keeps matching: the worst case.
    return timeTyping(page, "Boutique");
  },
} satisfies Scenario;
