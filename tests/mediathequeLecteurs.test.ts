import { readers } from "@platform/areas/mediatheques/lecteurs/readers";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { test } from "./helpers/journey";
import { follow, navigate, press } from "./helpers/steps";
import { phone } from "./helpers/testSettings";

test("a reader joins a library nearby and asks for a work, which the staff copies to a key", async ({
  application,
}) => {
  // What somebody has selected with the library's assistant waits for them until they join.
  const own = ownedBy(application.platform.store, demo.cafe);
  for (const { readerId } of own(readers).where({ utilisateurId: demo.solo })) own(readers).remove(readerId);

  const reader = await application.openAs("solo", "/comptes/mediatheques", phone);
  await reader.context().grantPermissions(["geolocation"]);
  await reader.context().setGeolocation({ latitude: -18.91, longitude: 47.52 });
  await press(reader, "Trouver des espaces à proximité");
  await press(reader, "Rejoindre");
  await press(reader, "Ouvrir la médiathèque");
  await reader.locator("img[alt='Affiche de Le Phare d’Ambolimena']").waitFor();
  await follow(reader, "Le Phare d’Ambolimena");
  await reader.getByText("Chaque soir, Noro allume un phare").waitFor();

  const staff = await application.openInEspace("hanta", "/espace/mediatheques/demandes", {
    sousDomaine: "cafe-reseau",
  });
  const row = staff.getByRole("row").filter({ hasText: "Le Phare d’Ambolimena" });
  const choose = async (action: string) => {
    await row.getByRole("button").click();
    await staff.getByRole("menuitem", { name: action }).click();
  };
  await staff.getByRole("row").first().waitFor();

  await press(reader, "Menu");
  await reader.getByRole("menuitem", { name: "Ma sélection" }).click();
  await press(reader, "Retirer Les Lémuriens du dimanche");
  await press(reader, "Retirer Antenne 4 ne répond plus");
  await press(reader, "Confirmer ma demande de contenus");
  await reader.getByText("Votre sélection est vide").waitFor();
  await navigate(reader, "/espace/mediatheques/catalogue-prive/demandes");
  const request = reader.getByRole("listitem").filter({ hasText: "Le Phare d’Ambolimena" });
  await request.getByRole("heading", { name: "Reçue" }).waitFor();

  await choose("Contenus disponibles · transfert");
  await choose("Confirmée");
  await request.getByRole("heading", { name: "Confirmée" }).waitFor();

  await choose("Choisir le support");
  await staff.getByLabel("Ordinateur source").click();
  await staff.getByRole("option", { name: "Comptoir" }).click();
  await staff.getByRole("button", { name: /Clé USB/ }).click();
  await press(staff, "Préparer la copie");
  await press(staff, "Confirmer");
  await choose("En préparation");
  await request.getByRole("heading", { name: "En préparation" }).waitFor();
  await staff.getByText("SHA-256 vérifié").waitFor();
  await choose("Disponible");
  await choose("Remise");
  await request.getByText("Votre demande est livrée").waitFor();

  await navigate(staff, "/espace/mediatheques/lecteurs");
  const access = staff.getByRole("row").filter({ hasText: "Solo Ravelo" });
  await access.getByRole("button", { name: "Retirer l’accès" }).click();
  await reader.getByText("Accès à la médiathèque requis").waitFor();
});
