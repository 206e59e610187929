/*
 * Builds two demo workspaces owned by Hanta, with their places and teams. Each goes through
 * `createEspace`, `addLieu` and `joinEspace`, the functions that make real ones, and is then
 * backdated. The later steps need the ids and the subdomain that creation returns.
 */
import { espaces, type Membre, membres } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { demoPicture } from "@platform/core/demoPicture";
import { ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import type { LieuInput } from "@/core/records/espaceInputs";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { createEspace } from "./createEspace";
import { addLieu } from "./lieux";
import { joinEspace } from "./members/membres";

/**
 * Computed once, so a workspace and its owner's membership bear the same date.
 */
const opened = daysAgo(380);

type DemoLieu = Pick<LieuInput, "nom" | "typeLieu" | "adresse" | "latitude" | "longitude">;

/**
 * Fills in what the demo places have in common. `principal` and `siegeLegal` are left out, so
 * `addLieu` applies its defaults.
 */
const inAntananarivo = (lieu: DemoLieu): LieuInput => ({
  ...lieu,
  code: null,
  adresseLigne2: null,
  codePostal: "101",
  villeId: null,
  ville: "Antananarivo",
  region: "Analamanga",
  pays: "Madagascar",
  paysCode: "MG",
  fuseauHoraire: "Indian/Antananarivo",
  responsableNom: null,
  telephone: null,
  description: null,
  parentId: null,
  responsableUtilisateurId: null,
});

type DemoEspace = {
  nom: string;
  telephone: string;
  verified: boolean;
  modules: ModuleKey[];
  /**
   * The tuple type demands at least one place, so the destructuring below is sure to find a main
   * one.
   */
  lieux: [DemoLieu, ...DemoLieu[]];
  /** Who works there beside Hanta. */
  equipe: Pick<Membre, "utilisateurId" | "role">[];
};

/** In the order that gives the workspaces and their places the ids of `demo`. */
const demoEspaces: DemoEspace[] = [
  {
    nom: "Épicerie Hanta",
    telephone: "+261202210045",
    verified: true,
    modules: ["ventes", "facturation", "inventaire", "comptabilite", "crm", "marketing", "rh", "assets"],
    lieux: [
      {
        nom: "Boutique d’Analakely",
        typeLieu: "point_vente",
        adresse: "Lot II M 45, Analakely",
        latitude: -18.9069,
        longitude: 47.5251,
      },
      {
        nom: "Entrepôt d’Ankorondrano",
        typeLieu: "entrepot",
        adresse: "Route des Hydrocarbures, Ankorondrano",
        latitude: -18.8841,
        longitude: 47.5206,
      },
    ],
    equipe: [
      { utilisateurId: demo.tiana, role: "comptable" },
      { utilisateurId: demo.mamy, role: "employe" },
      { utilisateurId: demo.noro, role: "admin" },
    ],
  },
  {
    nom: "Café Réseau",
    telephone: "+261202210078",
    verified: false,
    modules: ["wifi", "mediatheques", "tasmio", "ocr", "ventes", "facturation"],
    lieux: [
      {
        nom: "Salle d’Antsahavola",
        typeLieu: "salle",
        adresse: "12 rue Rainitovo, Antsahavola",
        latitude: -18.9105,
        longitude: 47.5229,
      },
    ],
    equipe: [{ utilisateurId: demo.tiana, role: "caissier" }],
  },
];

export const espacesDemo: DemoData = (store) => {
  for (const { nom, telephone, verified, modules, lieux, equipe } of demoEspaces) {
    const [principal, ...others] = lieux;
    const identity = { nom, telephone, fuseauHoraire: "Indian/Antananarivo", devise: "MGA" };
    const lieuPrincipal = inAntananarivo(principal);
    const { espace, membre: owner } = createEspace(store, demo.hanta, { ...identity, lieuPrincipal }, modules);
    const { espaceId, sousDomaine } = espace;
    const own = ownedBy(store, espaceId);
    // Set afterwards because the pictures are derived from the subdomain, which is known only once
    // the workspace exists. `verified` is also what `espaceVerificationDemo` selects on.
    store(espaces).change(espaceId, {
      verified,
      logoUrl: demoPicture(store, "compte", sousDomaine),
      coverUrl: demoPicture(store, "compte", `${sousDomaine}-cover`),
      dateCreation: opened,
    });
    own(membres).change(owner.espaceMembreId, { joinedAt: opened });
    // Runs after the main place has been handed to `createEspace`: in a workspace without places,
    // `addLieu` would make the first of these the main one.
    for (const lieu of others) addLieu({ store, own }, demo.hanta, inAntananarivo(lieu));
    // The team joins 200 days ago, well after the opening 380 days ago.
    for (const membre of equipe) joinEspace(own, membre, daysAgo(200));
  }
};
