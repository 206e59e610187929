/*
 * Puts together a CV that strains the renderers: markup where text is expected, unwanted markup
 * among wanted formatting, blank entries and words with no place to break. The small builders make
 * each kind of text, and the letter samples reuse them so that letters meet the same cases. All
 * the markup that could run carries one script, which leaves a mark on the page body, so a single
 * check covers every field.
 */
import type { StoredCv } from "../records/cv";
import { samplePortrait, sampleSignature } from "./samplePictures";
import { bullets, period } from "./shortCvContent";

/** Set on `document.body.dataset` by the markup below, should it ever run. */
export const markupRanFlag = "markupRan";

/**
 * It contains no quotes, so it fits unchanged in a double-quoted attribute, in a link address and
 * in a script element. Adding a double quote would end those attributes early.
 */
const script = `document.body.dataset.${markupRanFlag}=1`;
/**
 * The source is not a real picture, so loading it fails and the error handler fires if the element
 * reaches the page with its attributes.
 */
const image = `<img src=x onerror="${script}">`;
/**
 * 25 letters repeated 5 times give 125 characters with no space or hyphen. A slice of 50 is
 * exactly two repetitions.
 */
export const longWord = "Anticonstitutionnellement".repeat(5);

/**
 * For fields that hold text, not HTML. "Loisir" becomes "Loisir <b>&amp;</b>" and should be read
 * exactly so on the page; a bold ampersand would mean that the text had been parsed as markup.
 */
export const plain = (text: string) => `${text} <b>&amp;</b>`;

/**
 * For fields that hold HTML. The bold, the nested italic and the words are ordinary formatting,
 * mixed with a fixed position, a class, a click handler and a script link. The final style element
 * would hide the whole page if it applied, which makes its effect easy to notice.
 */
export const rich = (text: string) =>
  `<p style="position:fixed;font-size:90px" class="hidden" onclick="${script}">${text} <a href="javascript:${script}">lien</a> <b>gras <i>italique</i></b> ${longWord}</p>${image}<script>${script}</script><style>*{display:none}</style>`;

/**
 * The sentences are numbered from 1 to 75, so a lost or repeated one can be found by its number
 * after the paragraph is cut across pages.
 */
export const longerThanAPage = Array.from(
  { length: 75 },
  (_, index) => `Phrase ${index + 1} d’un paragraphe qui ne finit pas et doit être coupé sans rien perdre.`,
).join(" ");

/** Very long words, empty sections, markup in every text, and settings far from any model's defaults. */
export const hostileCv = {
  content: {
    nom: plain("Andrianampoinimerinatompokoindrindra"),
    prenom: plain("Marie-Hanitriniaina"),
    titre: plain("Responsable de la coordination interrégionale des approvisionnements"),
    photo: samplePortrait,
    email: "marie-hanitriniaina.andrianampoinimerinatompokoindrindra@approvisionnements.exemple.mg",
    telephones: [plain("+261 34 12 345 67"), " ", "+261329876543"],
    adresse: `Lot II ${image}`,
    ville: plain("Ambatofinandrahana"),
    dateNaissance: plain("vers 1990"),
    lieuNaissance: plain("Tsiroanomandidy"),
    nationalite: plain("Malgache"),
    champsPersonnalises: [
      { id: "custom_1", label: plain("Disponibilité"), value: plain("Immédiate") },
      { id: "custom_2", label: "Vide", value: " " },
    ],
    profil: rich("Profil"),
    experiences: [
      {
        titre: plain(longWord),
        lieu: plain(longWord),
        ville: plain("Antsiranana"),
        ...period("09/2019", "12/2024"),
        description: rich("Mission"),
      },
      {},
      { titre: plain("Poste sans fin"), ...period("2015"), description: `<p>${longerThanAPage}</p>` },
      {
        lieu: plain("Employeur sans poste"),
        ...period("01/2011", "03/2011"),
        description: `${bullets("Puce", longWord)}<ol><li>Un</li><li>Deux</li></ol>`,
      },
    ],
    diplomes: [{ titre: " ", finAujourdHui: true }],
    formations: [],
    certificats: [{ titre: plain("Certificat"), lieu: longWord }, { titre: `Attestation ${image}` }],
    competences: [plain("Compétence"), "", longWord, `Balise ${image}`],
    qualites: [" ", "<p></p>"],
    centreInterets: [plain("Loisir")],
    langues: [
      { nom: plain("Malgache"), niveau: 7 },
      { nom: "", niveau: 3 },
      { nom: longWord.slice(0, 50), niveau: 2, mode: "text", text: plain("Lu et écrit") },
      { nom: "Sans niveau" },
    ],
    projets: [
      {
        titre: plain("Projet"),
        role: plain("Rôle"),
        lien: `https://exemple.mg/?a=1&region=2&q=${longWord}`,
        description: rich("Projet"),
      },
    ],
    references: [{ nom: plain("Référence"), email: `${longWord}@exemple.mg` }],
    portfolio: [{ label: "", url: "", type: "site" }],
    sectionsPersonnalisees: [
      { id: 0, titre: plain(`Rubrique ${longWord.slice(0, 50)}`), contenu: rich("Rubrique") },
      { id: "vide", titre: "Rubrique vide", contenu: "<p>&nbsp;</p>" },
      { id: "script", titre: "Rubrique sans texte", contenu: `<script>${script}</script>` },
    ],
    footer: rich("Pied de page"),
    signatureImage: sampleSignature,
    signatureOptions: {
      position: "center",
      placement: "page-bottom",
      showInterestedLabel: true,
      interestedLabel: plain("Signé"),
      showNameBelow: true,
    },
  },
  // Lato has only the weights 400 and 700: a style sheet that asks for another shows here.
  render: {
    typography: { fontFamily: "Lato" },
    titles: { fontFamily: "Lato", bold: false, italic: true, numberingStyle: "roman", numberingSeparator: ")" },
    languages: { format: "graphic" },
  },
  layout: { titresSections: { experiences: plain("Expériences") } },
} satisfies StoredCv;
