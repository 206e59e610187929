/*
 * Gives the demo épicerie thirteen contacts and three audiences. The contacts take the path of a
 * real import, from CSV text through readContactsCsv to saveContacts, and the saved records supply
 * the ids for the two static audiences.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { addAudience } from "./audiences";
import { readContactsCsv } from "./contactsCsv";
import { saveContacts } from "./saveContacts";

/**
 * A row may stop before the last column: what is missing reads as empty, and an empty
 * consentStatus as opt_in. Dina’s has an empty societe to reach the fourth comma.
 */
const csv = `email,firstName,lastName,societe,consentStatus
miora@exemple.test,Miora,Andrianjafy
tahina@exemple.test,Tahina,Rakotoarisoa
fanja@exemple.test,Fanja,Rasolofo
rivo@exemple.test,Rivo,Ramanantsoa
onja@exemple.test,Onja,Raharimalala
claire@exemple.test,Claire,Hoareau
zo@exemple.test,Zo,Randriamampionona
aina@exemple.test,Aina,Razanamparany
dina@exemple.test,Dina,Rabearivelo,,unsubscribed
sitraka@exemple.test,Sitraka,Ravalison,Table d’Ambohimanga
vola@exemple.test,Vola,Ranaivoson,Salon de thé Ravintsara
herizo@exemple.test,Herizo,Rajaonarison,Traiteur Sakafo Soa
lova@exemple.test,Lova,Andriantsitohaina,Auberge du Rova`;

export const marketingContactsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const contacts = saveContacts(own, readContactsCsv(csv, "csv").contacts);
  // Nine contacts have no company and four have one. Dina is among the nine, but recipientsOf
  // leaves her out.
  const idsOf = (isCompany: boolean) =>
    contacts.filter(({ societe }) => Boolean(societe) === isCompany).map(({ contactId }) => contactId);

  addAudience(own, {
    name: "Clients fidèles",
    description: "Les habitués de la boutique.",
    audienceType: "static",
    contactIds: idsOf(false),
  });
  addAudience(own, {
    name: "Restaurateurs",
    description: "Tables et traiteurs livrés chaque semaine.",
    audienceType: "static",
    contactIds: idsOf(true),
  });
  // The tests expect the audience with id 3 to be dynamic, so the order of these calls matters.
  addAudience(own, { name: "Lettre d’information", description: null, audienceType: "dynamic", contactIds: [] });
};
