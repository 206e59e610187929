/*
 * Holds the CV from which the long CV and the ordinary letters start, and two builders that the
 * other samples share. The result of period is spread into an item beside its title and place, so
 * its field names must stay those of a dated item.
 */
import type { CvContent, CvDatedItem } from "../records/cv";
import { samplePortrait } from "./samplePictures";

/** "03/2021" or "2021"; without an end, the item runs to today. */
export const period = (start: string, end?: string): CvDatedItem => {
  // Reversing puts the year first whether or not there is a month: "03/2021" gives "2021" then
  // "03", while "2021" gives the year alone and the month takes its default.
  const [debutAnnee, debutMois = ""] = start.split("/").reverse();
  // The fallback lets split run when the end is left out.
  const [finAnnee, finMois = ""] = (end ?? "").split("/").reverse();
  // period("2015") therefore sets finAujourdHui to true, and period("2014", "2016") to false.
  return { debutMois, debutAnnee, finMois, finAnnee, finAujourdHui: !end };
};

/**
 * Lines go in as HTML, without escaping, so a caller can pass <strong> inside one.
 */
export const bullets = (...lines: string[]) =>
  `<ul data-list-style="disc">${lines.map((line) => `<li>${line}</li>`).join("")}</ul>`;

/** One page in every model. */
export const shortCvContent = {
  nom: "Rakotomalala",
  prenom: "Hanitra",
  titre: "Responsable logistique",
  photo: samplePortrait,
  email: "hanitra.r@exemple.mg",
  telephones: ["+261 34 12 345 67"],
  adresse: "Lot II M 45, Analamahitsy",
  ville: "Antananarivo",
  permisConduire: "Catégorie B",
  nationalite: "Malgache",
  profil:
    "<p>Dix ans d’expérience dans l’agroalimentaire et l’export. J’organise les flux du producteur jusqu’au port, avec des équipes soudées et des délais tenus.</p>",
  experiences: [
    {
      titre: "Responsable logistique",
      lieu: "Épices de l’Est",
      ville: "Antananarivo",
      ...period("03/2021"),
      description: bullets(
        "Direction de trois entrepôts et d’une équipe de 28 personnes.",
        "Délais d’expédition réduits de <strong>30 %</strong> en deux ans.",
      ),
    },
    {
      titre: "Chargée des achats",
      lieu: "Laiterie du Vakinankaratra",
      ville: "Antsirabe",
      ...period("09/2016", "02/2021"),
      description: bullets(
        "Négociation des contrats avec 60 fournisseurs.",
        "Mise en place de l’inventaire tournant et du suivi des lots.",
      ),
    },
  ],
  diplomes: [
    { titre: "Master en logistique", lieu: "Université de Toamasina", ...period("2014", "2016") },
    { titre: "Licence en gestion", lieu: "Université d’Antananarivo", ...period("2011", "2014") },
  ],
  competences: ["Gestion des stocks", "Transit et douane", "Négociation", "Tableaux de bord"],
  langues: [
    { nom: "Malgache", niveau: 5 },
    { nom: "Français", niveau: 5 },
    { nom: "Anglais", niveau: 3 },
  ],
  centreInterets: ["Randonnée", "Chant choral"],
} satisfies Partial<CvContent>;
