import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { inMinutes } from "@platform/core/time";
import { addNotification } from "./notifications";

const { hanta, tiana, mamy, epicerie, cafe } = demo;
const hour = 60;
const day = 24 * hour;

const read = (minutesAgo: number) => ({
  lu: true,
  createdAt: inMinutes(-minutesAgo),
  readAt: inMinutes(-minutesAgo + hour),
});
const unread = (minutesAgo: number) => ({ createdAt: inMinutes(-minutesAgo) });

/** For each person from the oldest to the newest, as they would have come. */
export const notificationsDemo: DemoData = (store) => {
  addNotification(store, hanta, {
    ...read(20 * day),
    typeCode: "platformNews",
    titre: "Bienvenue sur Brevantil",
    message: "vos espaces, vos messages et vos documents se retrouvent ici.",
    portee: "system",
  });
  addNotification(store, hanta, {
    ...read(12 * day),
    typeCode: "utilisateurVerificationApproved",
    titre: "Identité vérifiée",
    message: "votre nom porte maintenant le badge de confiance.",
    data: { route: "/comptes/profil/verifications" },
  });
  addNotification(store, hanta, {
    ...read(2 * day),
    typeCode: "espaceMemberJoined",
    titre: "Nouveau membre",
    message: "Tiana Rabe a rejoint l’équipe comme caissière.",
    espaceId: cafe,
    data: { sender: { nomEspace: "Café Réseau", photoProfil: "compte/cafe-reseau.svg" }, route: "/espace/membres" },
  });
  addNotification(store, hanta, {
    ...unread(day + 3 * hour),
    typeCode: "invoiceOverdue",
    titre: "Facture en retard",
    message: "une facture a passé son échéance : relancez le client.",
    espaceId: epicerie,
    data: { sender: { codeModule: "facturation", nomModule: "Facturation" }, route: "/espace/facturation" },
  });
  addNotification(store, hanta, {
    ...unread(50),
    typeCode: "contactRequestReceived",
    titre: "Demande de contact",
    message: "Bonjour, je livre du riz de Marovoay et j’aimerais vous présenter mes prix.",
    data: {
      sender: { prenom: "Solo", nom: "Ravelo" },
      requestId: 5,
      route: "/espace/messages/demandes-contacts",
    },
  });
  addNotification(store, hanta, {
    ...unread(35),
    typeCode: "stockLow",
    titre: "Stock bas",
    message: "l’huile de soja 1 L est passée sous son seuil.",
    espaceId: epicerie,
    data: { sender: { codeModule: "inventaire", nomModule: "Inventaire" }, route: "/espace/inventaire" },
  });
  addNotification(store, tiana, {
    ...unread(2 * hour),
    typeCode: "accountingPeriodClosing",
    titre: "Clôture du mois",
    message: "pensez aux écritures qui attendent d’être validées.",
    espaceId: epicerie,
    data: {
      sender: { codeModule: "comptabilite", nomModule: "Comptabilité" },
      route: "/espace/comptabilite/validation",
    },
  });
  addNotification(store, mamy, {
    ...unread(5 * hour),
    typeCode: "leaveApproved",
    titre: "Congé accepté",
    message: "bon repos !",
    espaceId: epicerie,
    data: { sender: { codeModule: "rh", nomModule: "Ressources humaines" }, route: "/espace/rh" },
  });
};
