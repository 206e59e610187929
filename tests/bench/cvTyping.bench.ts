import { savedCvs } from "@platform/areas/documents/savedDocuments";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { defaultCvContent } from "@/documents/records/cv";
import { type Scenario, timeTyping } from "./scenario";

/** In the demo CV's model. */
const experiencesPerPage = 8;

export default {
  name: "a key in a field beside a CV’s preview",
  unit: "full pages",
  sizes: [0, 5],
  limit: 2,
  measure: async ({ platform, openInEspace }, size) => {
    const cvs = ownedBy(platform.store, demo.cafe)(savedCvs);
    const { content } = cvs.require(1);
    const experiences = Array(size * experiencesPerPage).fill(content.experiences[0]);
    cvs.change(1, { content: size === 0 ? { ...defaultCvContent, nom: "Rabe" } : { ...content, experiences } });

    const page = await openInEspace("hanta", "/espace/tasmio/apercu/cv/1", { sousDomaine: "cafe-reseau" });
    await page.locator("[data-document-layout-ready=true]").waitFor();
    const pages = page.locator("[data-document-visible-page]");
    const pageCount = await pages.count();
    if (pageCount !== Math.max(size, 1)) throw new Error(`The CV has ${pageCount} pages.`);

    await pages.first().getByRole("button").first().click();
    await page.getByLabel("Titre", { exact: true }).fill("");
    return timeTyping(page, "Responsable des achats");
  },
} satisfies Scenario;
