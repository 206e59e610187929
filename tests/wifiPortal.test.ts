import { wifiPlans, wifiPortals } from "@platform/areas/wifi/collections";
import { setPresence } from "@platform/areas/wifi/live/presence";
import { wifiDemo } from "@platform/areas/wifi/sites/sites.demo";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { expect } from "vitest";
import pages from "@/modules/wifi/pages";
import { readWifiPortalDesign } from "@/modules/wifi/records/portalDesign";
import { test } from "./helpers/journey";
import { button, loadAddress, press } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";

const cafe = { sousDomaine: "cafe-reseau" };

testEveryPage("wifi", pages, {
  ...cafe,
  redirects: {
    "/espace/wifi/sites/1": "/espace/wifi",
    "/espace/wifi/sites/1/station-tariffs": "/espace/wifi/plans",
  },
});

test("a portal is designed, tried, saved and found unchanged; a site’s activity is followed", async ({
  application,
}) => {
  const { store, realtime } = application.platform;
  const own = ownedBy(store, demo.cafe);
  const { sites, routers } = wifiDemo;
  const portal = () => own(wifiPortals).find({ siteId: sites.coworking }) ?? expect.fail("No portal");
  const storedDesign = () => readWifiPortalDesign(portal().metadata) ?? expect.fail("No design");

  const page = await application.openInEspace("hanta", `/espace/wifi/sites/${sites.coworking}/portal/editor`, cafe);
  const requested: URL[] = [];
  page.on("request", (request) => requested.push(new URL(request.url())));
  const canvas = page.frameLocator(".gjs-frame:visible");
  const preview = page.frameLocator("[title='Aperçu du portail']");
  const save = async () => {
    await button(page, "Enregistrer le design").last().click();
    await page.getByText("Design du portail enregistré.").waitFor();
  };

  // Without a design there is nothing to save, and the page builder isn’t loaded.
  await page.getByText("Choisissez le modèle « Portail Moderne »").waitFor();
  expect(await button(page, "Enregistrer le design").isDisabled()).toBe(true);
  const isBuilderLoaded = () => requested.some(({ pathname }) => pathname.includes("WifiPortalDesigner"));
  expect(isBuilderLoaded()).toBe(false);
  await page.getByLabel("Modèle de départ").click();
  await page.getByRole("option", { name: "Portail Moderne" }).click();

  await press(page, "Tarifs");
  await canvas.getByText("Nos tarifs").click();
  await press(page, "Carte");
  await press(page, "Tester la navigation");
  await preview.getByText("Titre de la carte").waitFor();
  await preview.getByText("Tester le paiement").click();
  await page.getByText("Test de navigation : Paiement").waitFor();
  await press(page, "Éditer");
  await canvas.getByText("Réglez votre accès").waitFor();

  // Saved while the text is still being typed.
  await press(page, "Accueil");
  await canvas.getByText("Bienvenue sur notre Wi-Fi").dblclick();
  await canvas.locator("[contenteditable=true]").fill("Tongasoa à l’étage");
  await save();
  const saved = storedDesign();
  expect(saved.pages.home.html).toContain("Tongasoa à l’étage");
  await page.reload();
  await canvas.getByText("Tongasoa à l’étage").waitFor();
  await save();
  // An element’s id may change places with its classes.
  const withoutIds = (design: typeof saved) => JSON.stringify(design.pages).replace(/ id=\\"\w+\\"/g, "");
  expect(withoutIds(storedDesign())).toBe(withoutIds(saved));

  // A design that another member has crafted.
  const attack = "top.document.title='attacked'";
  const picture = `<img src="data:," onerror="${attack}">`;
  const component = { script: attack, "custom-name": picture, content: `Piège${picture}` };
  const projectData = {
    pages: [{ id: "home", frames: [{ component: { components: [component, "<p>Texte libre</p>"] } }] }],
    styles: [{ selectorsAdd: "h1, iframe", style: { display: "none" } }],
  };
  own(wifiPortals).change(portal().portalId, { metadata: { portalDesign: { ...saved, projectData } } });
  await page.reload();
  await canvas.getByText("Piège").click();
  await press(page, "Tester la navigation");
  await preview.getByText("Piège").waitFor();
  expect(await page.getByRole("heading", { level: 1 }).isVisible()).toBe(true);
  expect(await page.title()).not.toBe("attacked");
  expect(isBuilderLoaded()).toBe(true);
  expect(requested.filter(({ hostname }) => hostname && hostname !== "127.0.0.1")).toEqual([]);

  // Left in the middle of a text.
  await press(page, "Éditer");
  await canvas.getByText("Texte libre").dblclick();
  await canvas.locator("[contenteditable=true]").fill("Inachevé");
  await press(page, "Retour au site");
  await press(page.getByRole("dialog"), "Quitter");
  await page.locator(".gjs-frame").waitFor({ state: "detached" });

  const openTab = (name: string) => page.locator("[data-page-header]").getByRole("link", { name }).click();
  const rows = page.locator("tbody tr");

  await loadAddress(page, `/espace/wifi/sites/${sites.cafe}/sessions`);
  await rows.filter({ hasText: "Routeur de la salle" }).first().waitFor();
  await press(page, "Suivant");
  await page.getByText("Page 2").waitFor();
  await page.getByRole("searchbox").fill("personne");
  await page.getByText("Page 1").waitFor();
  await page.getByText("Aucune session trouvée").waitFor();

  await openTab("Ventes");
  await rows
    .filter({ hasText: /18\s000/ })
    .first()
    .waitFor();

  await openTab("Alertes");
  await rows.filter({ hasText: "Routeur de la terrasse" }).first().waitFor();
  setPresence({ store, realtime, own }, routers.salle, "offline");
  await rows.filter({ hasText: "« Routeur de la salle » ne répond plus" }).waitFor();

  for (const { planId } of own(wifiPlans).all()) own(wifiPlans).change(planId, { active: false });
  await loadAddress(page, "/espace/wifi/dashboard");
  await page.getByText("Étape suivante : 2. Plan d’accès").waitFor();
  await page.getByText("2 hors ligne").waitFor();
  setPresence({ store, realtime, own }, routers.salle, "online");
  await page.getByText("1 hors ligne").waitFor();
});
