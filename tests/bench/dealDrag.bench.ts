import { addOpportunity } from "@platform/areas/crm/suivi/opportunities";
import { opportunities } from "@platform/areas/crm/suivi/suiviRecords";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { crmOpportunityStages } from "@/modules/crm/records/opportunity";
import { median, type Scenario, timeAction } from "./scenario";

export default {
  name: "a move while a deal is dragged",
  unit: "cards",
  sizes: [1, 50],
  limit: 2,
  measure: async ({ platform, openInEspace }, size) => {
    const own = ownedBy(platform.store, demo.epicerie);
    const { id, ...model } = own(opportunities).require(1);
    for (const deal of own(opportunities).all()) own(opportunities).remove(deal.id);
    for (let index = 0; index < size; index += 1)
      addOpportunity(own, { ...model, stage: crmOpportunityStages[index % 7] ?? "new", pipelineStageId: null });

    const page = await openInEspace("hanta", "/espace/crm/opportunites");
    const handle = page.getByRole("button", { name: `Déplacer ${model.title}` }).first();
    await handle.hover();
    const { x = 0, y = 0 } = (await handle.boundingBox()) ?? {};
    await page.mouse.down();
    await page.mouse.move(x, y + 40, { steps: 3 });
    await page.locator("[data-over=true]").waitFor();

    // Across several columns, short of the edge where the board scrolls.
    const times: number[] = [];
    for (let step = 1; step <= 24; step += 1)
      times.push(await timeAction(page, () => page.mouse.move(x + step * 30, y + 40)));
    return median(times);
  },
} satisfies Scenario;
