import { addQuote } from "@platform/areas/business/commercial/sales";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { type Scenario, timeTyping } from "./scenario";

export default {
  name: "a key in a quote’s line",
  unit: "lines",
  sizes: [1, 100],
  limit: 2,
  measure: async ({ platform, openInEspace }, size) => {
    const author = {
      own: ownedBy(platform.store, demo.epicerie),
      utilisateurId: demo.hanta,
      date: new Date().toISOString(),
    };
    const line = { articleId: 1, description: "Riz", quantity: 2, unitPrice: 19_500, discountRate: 0, taxId: null };
    const { id } = addQuote(author, {
      partnerId: null,
      documentType: "quote",
      orderDate: author.date.slice(0, 10),
      validUntil: null,
      notes: "",
      lines: Array.from({ length: size }, () => line),
      currency: "MGA",
      autoSave: true,
    });

    const page = await openInEspace("hanta", `/espace/ventes/${id}/edit`);
    await page
      .getByText(/· réf\./)
      .first()
      .waitFor();
    await page.getByLabel("Description de la ligne").first().focus();
    return timeTyping(page, "Livraison");
  },
} satisfies Scenario;
