/*
 * Makes letter drafts by creating a document from a CV and a model, then laying prepared texts
 * over its content. The texts come in the same three sizes as the CV samples, and the long one is
 * built from the short one. Later spreads win, so a field named in the prepared texts replaces the
 * generated one, and a field left out keeps what createDocumentFromModel gave. The job request
 * follows the same path with its own wording.
 */
import { createDocumentFromModel } from "../records/createDocument";
import type { SignatureOptions } from "../records/cv";
import {
  letterSignatureOptionsPrefix,
  type TasmioDocumentContent,
  type TasmioDocumentDraft,
} from "../records/tasmioDocument";
import type { CvSampleName } from "./cvSamples";
import { hostileCv, longerThanAPage, longWord, plain, rich } from "./hostileCv";
import { sampleSignature } from "./samplePictures";
import { bullets, shortCvContent } from "./shortCvContent";

/**
 * A letter keeps its signature options as text in signatureNom: the prefix, then JSON. Only the
 * options passed are written, so { showNameBelow: true } gives the prefix followed by
 * {"showNameBelow":true}.
 */
const signatureOptions = (options: Partial<SignatureOptions>) => letterSignatureOptionsPrefix + JSON.stringify(options);

/** One page in every model. */
const short = {
  destinataireNom: "Madame Voahangy Rasoanaivo",
  destinataireEntreprise: "Vanille du Nord",
  destinataireAdresse: "12, rue du Port, 501 Toamasina",
  date: "12 janvier 2026",
  objet: "Candidature au poste de directrice logistique",
  civilite: "Madame,",
  introduction: "Responsable logistique dans l’export d’épices, je souhaite rejoindre votre équipe.",
  corps:
    "<p>À la tête de trois entrepôts et de 28 personnes, j’ai réduit les délais d’expédition de <strong>30\u00a0%</strong> en deux ans. Je serais heureuse de mettre cette expérience au service de vos producteurs et de vos clients.</p>",
  conclusion: "Je me tiens à votre disposition pour un entretien.",
  formulePolitesse: "Je vous prie d’agréer, Madame, mes salutations distinguées.",
  signatureImage: sampleSignature,
  signatureNom: signatureOptions({ showNameBelow: true }),
} satisfies Partial<TasmioDocumentContent>;

/**
 * Each of the eight pairs fills the same paragraph and ends with the same two bullets. That gives
 * the long letter its length, while the bold subject still tells one block from the next.
 */
const projects = [
  ["La collecte", "le ramassage auprès des coopératives"],
  ["Les entrepôts", "le rangement et le comptage des lots"],
  ["Le transport", "le départ des camions vers la côte"],
  ["La douane", "le dépôt des dossiers d’exportation"],
  ["Les achats", "le choix des emballages et des fournisseurs"],
  ["La qualité", "le contrôle de l’humidité à la réception"],
  ["Le port", "le chargement des conteneurs"],
  ["Les équipes", "l’accueil des saisonniers"],
].map(
  ([subject, task]) =>
    `<p><strong>${subject}.</strong> À mon arrivée, ${task} reposait sur l’habitude et sur quelques cahiers. J’ai commencé par suivre le travail sur le terrain pendant toute une campagne, puis j’ai écrit avec les équipes des règles simples, que chacun peut appliquer <em>sans attendre une consigne</em>. Nous en mesurons les effets chaque semaine\u00a0:</p>${bullets(
      "les retards sont signalés le jour même, avec leur cause\u00a0;",
      "les écarts sont corrigés avant d’atteindre le client.",
    )}`,
);

/**
 * The record type demands an entry for each sample name, so a new name fails to compile until its
 * texts are added. The hostile entry does not start from short: whatever it omits stays as
 * generated. Its introduction is plain text with bare signs and three line breaks in a row, and
 * its body has loose text between block elements.
 */
const contents: Record<CvSampleName, Partial<TasmioDocumentContent>> = {
  short,
  long: {
    ...short,
    destinataireFonction: "Directrice des ressources humaines",
    corps: short.corps + projects.join(""),
  },
  hostile: {
    destinataireNom: plain(longWord),
    destinataireFonction: " ",
    destinataireEntreprise: hostileCv.content.adresse,
    destinataireAdresse: "",
    date: plain("un jour"),
    objet: plain(longWord),
    civilite: plain("Madame"),
    introduction: "Texte brut, où 1 < 2 & 3 > 2\nsur deux lignes.\n\n\nSecond paragraphe.",
    corps: `${rich("Corps")}Bonjour <strong>Marie</strong>, merci<p>${longerThanAPage}</p>${bullets("Puce", longWord)}`,
    conclusion: " ",
    formulePolitesse: rich("Salutations"),
    signatureImage: sampleSignature,
    signatureNom: signatureOptions(hostileCv.content.signatureOptions),
  },
};

/** A made-up letter in the given model, for tests and the developers' page. */
export const sampleLetter = (modelId: string, name: CvSampleName): TasmioDocumentDraft => {
  const isHostile = name === "hostile";
  // The hostile sample is a "demande" made from the hostile CV, with markup in its title too. The
  // other two are a "lettre" made from the short CV, even the long one, whose length comes from
  // its texts alone.
  const letter = isHostile
    ? createDocumentFromModel("demande", modelId, plain(longWord), hostileCv)
    : createDocumentFromModel("lettre", modelId, "Lettre de motivation", { content: shortCvContent });
  // Content and appearance are merged one level down, so that the generated fields survive beside
  // the replaced ones. Spreading false adds nothing, which leaves the model's font in place for
  // the other samples.
  return {
    ...letter,
    contenu: { ...letter.contenu, ...contents[name] },
    // Lato has no semi-bold face: a style sheet that asks for one shows here.
    apparence: { ...letter.apparence, ...(isHostile && { police: "Lato" }) },
  };
};

/** A made-up job request of one page, for the models' pictures. */
export const sampleJobRequest = (modelId: string): TasmioDocumentDraft => {
  const request = createDocumentFromModel("demande", modelId, "Demande d’emploi", { content: shortCvContent });
  // Three layers, the last one winning: the generated content, the short letter, then the wording
  // of a job request. The recipient, the date, the greeting and the signature therefore come from
  // the short letter.
  const contenu = {
    ...request.contenu,
    ...short,
    objet: "Demande d’emploi dans votre service logistique",
    introduction: "J’ai l’honneur de solliciter un emploi au sein de votre service logistique.",
    corps:
      "<p>Dix ans passés dans l’agroalimentaire et l’export m’ont appris à organiser les flux du producteur jusqu’au port. Je suis disponible dès le mois de mars, à Toamasina comme dans vos agences régionales.</p>",
    conclusion: "Vous trouverez ci-joint mon curriculum vitæ.",
    formulePolitesse: "Dans l’attente de votre réponse, je vous prie d’agréer, Madame, mes salutations respectueuses.",
  };
  return { ...request, contenu };
};
