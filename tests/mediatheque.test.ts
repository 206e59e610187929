import { works } from "@platform/areas/mediatheques/catalogue/works";
import { computers } from "@platform/areas/mediatheques/ordinateurs/computers";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { expect } from "vitest";
import pages from "@/modules/mediatheques/pages";
import { test } from "./helpers/journey";
import { field, follow, navigate, press } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";
import { applicationUrl, phone } from "./helpers/testSettings";

const sousDomaine = "cafe-reseau";

testEveryPage("mediatheques", pages, {
  sousDomaine,
  examples: {
    "/espace/mediatheques/catalogue-prive/:entityType/:entityId": "/espace/mediatheques/catalogue-prive/movie/1",
    "/espace/mediatheques/logiciels/:deviceId":
      "/espace/mediatheques/logiciels/6f1d3c1e-58a2-4b7e-9d40-2a7c5be0f311?view=files",
    "/espace/mediatheques/catalogues/detail/:groupe/:id": "/espace/mediatheques/catalogues/detail/serie/2",
    "/espace/mediatheques/episodes/detail/:id": "/espace/mediatheques/episodes/detail/4",
    "/espace/mediatheques/companies/:nom": "/espace/mediatheques/companies/Lakana%20Images",
    "/espace/mediatheques/genres/:genre": "/espace/mediatheques/genres/Drame",
    "/espace/mediatheques/groupes/:groupe": "/espace/mediatheques/groupes/film",
    "/espace/mediatheques/pays/:pays": "/espace/mediatheques/pays/MG",
    "/espace/mediatheques/plateformes/:nom": "/espace/mediatheques/plateformes/Lagon%20Un",
    "/espace/mediatheques/recherche/:query": "/espace/mediatheques/recherche/phare",
  },
  redirects: { "/espace/mediatheques/episodes/detail/4": "/espace/mediatheques/catalogues/detail/episode/4" },
});

test("the catalogue opens with the first computer, is completed by a search, and browsed as far as an actor", async ({
  application,
}) => {
  const own = ownedBy(application.platform.store, demo.cafe);
  const library = own(computers).all();
  for (const { computerId } of library) own(computers).remove(computerId);
  const page = await application.openInEspace("hanta", "/espace/mediatheques", { viewport: phone, sousDomaine });
  await press(page, "Vérifier la connexion");
  await page.getByText("Aucun logiciel n’est encore associé à cet espace.").waitFor();
  for (const computer of library) own(computers).add(computer);

  // Without another press: the page asks by itself.
  await page.getByRole("searchbox", { name: "Rechercher dans la médiathèque" }).fill(" phare ");
  await press(page, "Rechercher");
  const missing = "Le Phare des deux tempêtes";
  await press(page, missing);
  await page.getByRole("link", { name: missing }).waitFor();

  await navigate(page, "/espace/mediatheques/groupes");
  await follow(page, /^Films?\s?\d+ œuvres$/i);
  const works = page.getByRole("article").getByRole("link");
  await expect.poll(() => works.count()).toBe(24);
  await works.last().scrollIntoViewIfNeeded();
  await expect.poll(() => works.count()).toBeGreaterThan(24);
  await works.nth(25).click();
  await page.locator("a[href*='/acteurs/detail/']").first().click();
  await page.getByRole("heading", { name: "Profil de l’artiste" }).waitFor();

  await page.goBack();
  await page.goBack();
  await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(2000);
});

test("a work is rated, reviewed, and shared into a conversation that leads back to it", async ({ application }) => {
  const work = application.platform.store(works).find({ titrePrincipal: "Le Phare d’Ambolimena" });
  const page = await application.openInEspace(
    "hanta",
    `/espace/mediatheques/catalogues/detail/movies/${work?.entityId}`,
    { viewport: phone, sousDomaine },
  );
  await press(page, "Image précédente");
  await page.getByText("2 / 2").waitFor();

  const review = field(page, /^Votre avis sur cette œuvre/);
  await review.fill("La mer y est un personnage.");
  await press(page, "Attribuer 4 étoiles sur 5");
  await page.getByText("Votre note Brevantil est enregistrée.").waitFor();
  expect(await review.inputValue()).toBe("La mer y est un personnage.");
  await press(page, "Publier mon avis");
  await page.getByText("Statut de votre avis : Publié").waitFor();

  await press(page, "Partager dans Messages");
  await page.getByLabel("Conversation", { exact: true }).click();
  await page.getByRole("option", { name: "Tiana Rabe" }).click();
  await press(page, "Partager la fiche");
  await page.getByText("La fiche a été partagée dans Messages.").waitFor();
  await page.goto(`${applicationUrl}/comptes/messages/personal/1`);
  await follow(page, "Ouvrir dans Médiathèques");
  await page.getByRole("heading", { name: "Le Phare d’Ambolimena (2025)" }).waitFor();
});
