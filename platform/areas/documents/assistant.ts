/*
 * Answers requests for help with a CV or a letter, using texts assembled from set French phrases
 * and the saved records. Each of the three API routes loads its records, parses its input and
 * hands a job to askAssistant, which refuses it during an outage, or else runs it and then charges
 * for the answer. CV jobs filter candidates against what the section already holds; letter jobs
 * draft the content or propose one passage. The outages collection is the switch that links the
 * /assistant page to the jobs: one row in it means the service is down.
 */
import type { Area, DemoData, RouteContext } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { html, sendPage } from "@platform/core/http/html";
import { ownedBy } from "@platform/core/own";
import { keepingWrites, Refusal } from "@platform/core/refusal";
import { type EspaceCaller, publicScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  cvSuggestionsInput,
  presentSuggestionKeys,
  type SuggestionSection,
  suggestionKey,
} from "@/cv/records/cvSuggestions";
import {
  type DocumentGenerationRequest,
  type DocumentSuggestionRequest,
  documentGenerationInput,
  documentSuggestionInput,
  type LetterPassage,
} from "@/cv/records/documentAssistance";
import type { CvContent } from "@/documents/records/cv";
import { parseListValue, parseRecordList, sectionPlainText } from "@/documents/records/sectionContent";
import { itemListSections } from "@/documents/records/sectionKeys";
import type { TasmioDocument } from "@/documents/records/tasmioDocument";
import { type AiCharge, chargeAiJob, recordFailedAiJob } from "../billing/aiWallet";
import { moveCredits } from "../workspace/espaceBilling";
import { savedCvs, savedLetters } from "./savedDocuments";
import { cvNotFound, documentNotFound, mayUseTasmio } from "./tasmioDocuments";

// Simulates the AI service: no model runs, and every text is put together from what the person has saved.

const outages = collection<{ outageId: number }>()("assistantOutages", "outageId");

export const assistant: Area = ({ get, post }) => {
  // The proposals are returned without being written to the CV. An unknown cvId is refused by
  // require before askAssistant runs, so it costs nothing.
  post("/api/tasmio/cv/suggestions", mayUseTasmio, (context) => {
    const { cvId, section, previousSuggestions } = parseInput(cvSuggestionsInput, context.body);
    const { content } = context.own(savedCvs).require(cvId, cvNotFound);
    const charge = { reason: "Suggestions pour un CV", referenceType: "cv", referenceId: cvId };
    return {
      suggestions: askAssistant(context, "suggestion", charge, () =>
        suggestForCv(content, section, previousSuggestions),
      ),
    };
  });

  // The passage is returned and the saved letter stays as it was. suggestPassage runs inside the
  // job, so when it refuses an empty passage no credit has been taken yet.
  post("/api/tasmio/documents/:id/suggestion", mayUseTasmio, (context) => {
    const letter = context.own(savedLetters).require(context.params.id, documentNotFound);
    const request = parseInput(documentSuggestionInput, context.body);
    const charge = {
      reason: "Suggestion pour un document",
      referenceType: letter.type,
      referenceId: letter.documentId,
    };
    return { suggestion: askAssistant(context, "suggestion", charge, () => suggestPassage(letter, request)) };
  });

  post("/api/tasmio/documents/:id/generate", mayUseTasmio, (context) => {
    const { own, params, body } = context;
    const letter = own(savedLetters).require(params.id, documentNotFound);
    const request = parseInput(documentGenerationInput, body);
    // The CV, like the letter, has to be found before askAssistant is called: an unknown cvId ends
    // in a 404 with no charge and no change to the letter.
    const facts = factsOf(own(savedCvs).require(request.cvId, cvNotFound).content);
    const charge = { reason: "Rédaction depuis un CV", referenceType: letter.type, referenceId: letter.documentId };
    const contenu = askAssistant(context, "generation", charge, () => draftLetter(letter, facts, request));
    // Saving comes after askAssistant has returned. A refusal for an outage or for lack of credit
    // throws earlier and leaves the stored letter untouched.
    return { document: own(savedLetters).change(letter.documentId, { contenu, dateModification: now() }) };
  });

  get("/assistant", publicScope, ({ store, reply }) => {
    const isDown = store(outages).all().length > 0;
    // The button sends the opposite of the current state, so one button serves as the switch:
    // while the service is down it posts "up".
    const form = html`<article>
      <h2>L’IA simulée ${isDown ? "est en panne" : "répond normalement"}</h2>
      <form method="post" action="/assistant">
        <button name="state" value="${isDown ? "up" : "down"}">${isDown ? "Rétablir" : "Mettre en panne"}</button>
      </form>
    </article>`;
    return sendPage(reply, "Pannes d’IA", form);
  });

  post("/assistant", publicScope, ({ store, body, reply }) => {
    const { state } = parseInput(v.object({ state: v.picklist(["up", "down"]) }), body);
    // Clearing first keeps the collection at one row at most: a second "down" replaces the row
    // instead of adding another, and "up" simply leaves none.
    for (const { outageId } of store(outages).all()) store(outages).remove(outageId);
    if (state === "down") store(outages).add({});
    // With 303 the browser fetches the page by GET, so reloading it does not post the form again.
    return reply.redirect("/assistant", 303);
  });
};

/** At the Café, the demo workspace that has the module. */
export const assistantDemo: DemoData = (store) => {
  const gift = { reason: "Crédits IA de bienvenue", referenceType: "offre", referenceId: "bienvenue" };
  // A fixed key, so that the welcome gift carries the same idempotency key whenever the demo data
  // is laid down.
  const idempotencyKey = "bienvenue-ia";
  moveCredits(ownedBy(store, demo.cafe), { ...gift, entryType: "credit", quantiteCredits: 25, idempotencyKey }, "ia");
};

/**
 * askAssistant fills in the two omitted fields itself, so that a failed job and a charged one are
 * filed under the same feature.
 */
type AssistantCharge = Omit<AiCharge, "module" | "fonctionnalite">;

/** Runs one job for one AI credit. A failure and an empty list cost nothing. */
const askAssistant = <Answer>(
  context: RouteContext & EspaceCaller,
  fonctionnalite: "suggestion" | "generation",
  charge: AssistantCharge,
  job: () => Answer,
) => {
  const feature = { module: "tasmio", fonctionnalite };
  // Outages are read from the store as a whole and not through own, so the switch is not tied to
  // one workspace.
  if (context.store(outages).all().length > 0) {
    recordFailedAiJob(context, feature);
    // The failed job has just been recorded, and keepingWrites marks the refusal so that this
    // record outlasts the error.
    throw keepingWrites(
      new Refusal(500, "internalError", "L’assistance rédactionnelle est indisponible. Réessayez plus tard."),
    );
  }
  // The job runs before the charge because the price depends on its answer. If the job throws,
  // nothing is charged; if the charge is refused, the caller gets that refusal and not the answer.
  const answer = job();
  // Only list answers can be free. A passage is a string and a draft is an object, so both are
  // charged whenever the job completes.
  if (Array.isArray(answer) && answer.length === 0) return answer;
  chargeAiJob(context, { ...feature, ...charge });
  return answer;
};

/**
 * Any value that is not a string becomes an empty text, so callers can test a missing field and a
 * blank one in the same way.
 */
const plainText = (value: unknown) => (typeof value === "string" ? sectionPlainText(value) : "");
const filledTexts = (values: unknown[]) => values.map(plainText).filter(Boolean);
const frenchList = new Intl.ListFormat("fr");

/** What the CV says of the person, as plain text; empty where it says nothing. */
const factsOf = (content: Partial<CvContent>) => {
  // The first experience with a title stands for the whole career; untitled ones before it are
  // skipped, and job is undefined when none has a title.
  const [job] = parseRecordList(content.experiences).filter(({ titre }) => plainText(titre));
  const items = itemListSections.flatMap((section) => parseRecordList(content[section]));
  // Skills stop at three and read as a French list, such as "Paie, Facturation et Bureautique".
  // Technologies are split at commas and semicolons, and the empty piece from a record without any
  // is dropped. fullText is what the trade and language patterns search, so a word counts wherever
  // it stands in the title, the profile or an item.
  return {
    title: plainText(content.titre) || plainText(job?.titre),
    job: plainText(job?.titre),
    employer: plainText(job?.lieu),
    degree: filledTexts(parseRecordList(content.diplomes).map(({ titre }) => titre))[0] ?? "",
    skills: frenchList.format(filledTexts(parseListValue(content.competences)).slice(0, 3)),
    technologies: filledTexts(items.flatMap(({ technologies }) => plainText(technologies).split(/[,;]/))),
    fullText: filledTexts([content.titre, content.profil, ...items.flatMap(Object.values)]).join(" "),
  };
};

type Facts = ReturnType<typeof factsOf>;

const writeProfiles = ({ title, job, employer, degree, skills }: Facts) => {
  // All the profiles open with the title. Without one the list is empty, which askAssistant
  // returns free of charge.
  if (!title) return [];
  const experience = job && `J’ai exercé comme ${job}${employer && ` chez ${employer}`}.`;
  const education = degree && `Ma formation : ${degree}.`;
  const strengths = skills && `Mes points forts : ${skills}.`;
  // A missing fact leaves an empty sentence that the filter drops, so a CV with only a title still
  // gets four different one-sentence profiles. The order matters, since suggestForCv serves them
  // from the top.
  return [
    [`${title}, je mets mon savoir-faire au service de résultats concrets.`, experience, strengths],
    [`${title}, j’aime le travail bien organisé et mené en équipe.`, education, experience],
    [`${title}, je souhaite rejoindre une équipe où être utile rapidement.`, strengths, education],
    [`${title}, j’apprends vite et je tiens mes engagements.`, experience, education, strengths],
  ].map((sentences) => sentences.filter(Boolean).join(" "));
};

/** What is proposed when the CV's text holds one of a trade's words. */
const trades = [
  {
    words: /logisti|stock|entrepôt|achat|magasin/i,
    competences: ["Gestion des stocks", "Planification des livraisons", "Suivi des fournisseurs", "Inventaire"],
    qualites: ["Sens de l’organisation", "Réactivité"],
    centreInterets: ["Commerce international"],
  },
  {
    words: /vente|vendeu|commerci|client|caiss|serveu/i,
    competences: ["Relation client", "Techniques de vente", "Tenue de caisse", "Négociation"],
    qualites: ["Sens du service", "Écoute"],
    centreInterets: ["Entrepreneuriat"],
  },
  {
    words: /développeu|informati|logiciel|\bweb\b|données/i,
    competences: ["Conception d’applications", "Bases de données", "Tests logiciels", "Gestion de versions"],
    qualites: ["Esprit d’analyse", "Curiosité"],
    centreInterets: ["Veille technologique"],
  },
  {
    words: /comptab|financ|gestion|administra|secrét/i,
    competences: ["Tableaux de bord", "Suivi budgétaire", "Facturation", "Bureautique"],
    qualites: ["Rigueur", "Discrétion"],
    centreInterets: ["Actualité économique"],
  },
  {
    words: /responsable|direct|équipe|\bchef|gérant/i,
    competences: ["Encadrement d’équipe", "Gestion de projet"],
    qualites: ["Esprit d’équipe", "Sens des responsabilités"],
    centreInterets: ["Mentorat"],
  },
  {
    words: /enseign|formateu|formatri|bénévol|association|soin|infirmi/i,
    competences: ["Animation de groupes", "Accompagnement des personnes"],
    qualites: ["Patience", "Pédagogie"],
    centreInterets: ["Engagement associatif"],
  },
];

const languages = ["Malgache", "Français", "Anglais", "Espagnol", "Allemand", "Italien", "Chinois", "Arabe"];

const candidatesFor = (section: SuggestionSection, facts: Facts) => {
  if (section === "profil") return writeProfiles(facts);
  // Looks for the name anywhere in the text, in either case and inside longer words: "clientèle
  // anglaise" is enough to propose Anglais.
  if (section === "langues") return languages.filter((name) => new RegExp(name, "i").test(facts.fullText));
  // Several trades may match, and their proposals follow the order of the table: "Responsable
  // logistique" takes those of the first trade, then those of the fifth. The patterns must stay
  // without the g flag, as test would then start from where the last call stopped.
  const ofTrades = trades.filter(({ words }) => words.test(facts.fullText)).flatMap((trade) => trade[section]);
  // Technologies named in the CV come first, so they are the last to fall to the limit in
  // suggestForCv.
  return section === "competences" ? [...facts.technologies, ...ofTrades] : ofTrades;
};

/** Proposals that the section doesn't hold, and that were not made before. */
const suggestForCv = (content: Partial<CvContent>, section: SuggestionSection, previous: string[]) => {
  const known = new Set([...presentSuggestionKeys(section, content), ...previous.map(suggestionKey)]);
  // The map merges candidates with the same key. The first one's place is kept but the last one's
  // spelling wins, so a technology written "inventaire" comes out as the trade's "Inventaire".
  const candidates = new Map(candidatesFor(section, factsOf(content)).map((text) => [suggestionKey(text), text]));
  const fresh = [...candidates].filter(([key]) => !known.has(key)).map(([, text]) => text);
  // The cut follows the filter, so repeated requests move down the list. If none of the four
  // profiles is known yet, the first request gives two, the next, with those sent back as
  // previous, gives the other two, and a third gives an empty list.
  return fresh.slice(0, section === "profil" ? 2 : 5);
};

const sentences = (...parts: string[]) => parts.filter(Boolean).join(" ");
/**
 * An empty text stays empty. Otherwise the first letter is raised and a full stop is added unless
 * the text already ends a sentence: "j’admire vos produits" becomes "J’admire vos produits."
 */
const asSentence = (text: string) => text && text.charAt(0).toUpperCase() + text.slice(1).replace(/[^.!?…]$/, "$&.");

const positions = { emploi: "le poste", stage: "le stage", alternance: "l’alternance" };

/**
 * Each opening stops short of its punctuation because draftLetter goes on with the position and
 * the company. The conclusions are whole sentences, and newVersionsOf reuses two of them.
 */
const tones = {
  naturel: {
    opening: "C’est avec enthousiasme que je vous adresse ma candidature",
    conclusion: "J’aurais plaisir à vous présenter mon parcours lors d’un entretien.",
  },
  formel: {
    opening: "J’ai l’honneur de vous soumettre ma candidature",
    conclusion: "Je me tiens à votre disposition pour un entretien, à la date qui vous conviendra.",
  },
  direct: { opening: "Je postule", conclusion: "Rencontrons-nous pour en parler." },
};

/** The letter's content, with its subject and its three passages written anew. */
const draftLetter = ({ type, contenu }: TasmioDocument, facts: Facts, request: DocumentGenerationRequest) => {
  const { objectif, ton, entrepriseCible, secteurCible, motivation, elementsAValoriser } = request.contexteCandidature;
  const { job, employer, degree, skills } = facts;
  // No-break spaces hold the quotation marks to the words they enclose when the line wraps.
  const position = `${positions[objectif]} «\u00a0${request.emploiRecherche}\u00a0»`;
  // Each fact that the CV lacks takes its sentence away with it; with none at all, career is empty
  // and the letter's body starts with the reasons.
  const career = sentences(
    job && `J’ai exercé comme ${job}${employer && ` chez ${employer}`}.`,
    degree && `Ma formation : ${degree}.`,
    skills && `Mes points forts : ${skills}.`,
    asSentence(elementsAValoriser),
  );
  const reasons = sentences(
    secteurCible && `Je souhaite m’investir dans votre secteur : ${secteurCible}.`,
    asSentence(motivation),
  );
  // The old content is spread first, so fields not named below, such as the salutation, survive
  // the draft. The company is replaced only when the request names one. A formal request for an
  // internship reads "J’ai l’honneur de vous soumettre ma candidature pour le stage « Acheteuse »
  // chez …", and the blank line in corps appears only when both paragraphs have text.
  return {
    ...contenu,
    destinataireEntreprise: entrepriseCible || contenu.destinataireEntreprise,
    objet: `${type === "lettre" ? "Candidature" : "Demande"} pour ${position}`,
    introduction: `${tones[ton].opening} pour ${position}${entrepriseCible && ` chez ${entrepriseCible}`}.`,
    corps: [career, reasons].filter(Boolean).join("\n\n"),
    conclusion: tones[ton].conclusion,
  };
};

/** A rewording replaces each of these by one of its equivalents. */
const equivalents: [RegExp, string[]][] = [
  [/\b(je) (?:souhaite|veux|voudrais)\b/gi, ["$1 désire", "$1 tiens à"]],
  [/\bvous adresse\b/gi, ["vous présente", "vous propose"]],
  [/\b(j)[’']ai (?:exercé|travaillé)/gi, ["$1’ai œuvré", "$1’ai fait mes preuves"]],
  [/\b(je) me tiens\b/gi, ["$1 reste", "$1 demeure"]],
  [/\b(m)es points forts\b/gi, ["$1es atouts", "$1es qualités premières"]],
  [/\brejoindre votre\b/gi, ["intégrer votre", "renforcer votre"]],
  [/\bprie d[’']agréer/gi, ["prie de recevoir", "prie d’accepter"]],
];

/** For a text that holds none of them. */
const leadIns: Record<LetterPassage, string[]> = {
  introduction: ["Permettez-moi de me présenter.", "Votre activité a retenu toute mon attention."],
  corps: ["Voici ce que je peux vous apporter.", "Mon parcours éclaire cette candidature."],
  conclusion: ["Je vous remercie de votre attention.", "Merci d’avoir lu ma candidature."],
  formulePolitesse: ["Avec tous mes remerciements.", "Je vous remercie par avance."],
};

const rewordingsOf = (section: LetterPassage, stored: string) => {
  // A passage may be stored as plain text or as markup, so a paragraph ends at a blank line or at
  // a closing p or li tag.
  const paragraphs = stored.split(/\n{2,}|<\/(?:p|li)>/i);
  // Only a text with a closing tag is read as markup: "<p>A</p><p>B</p>" becomes A and B with a
  // blank line between. Plain paragraphs are not passed through the markup reader.
  const text = (/<\/[a-z]+>/i.test(stored) ? filledTexts(paragraphs) : paragraphs).join("\n\n").trim();
  if (!text) throw new Refusal(409, "invalidState", "Écrivez ce passage avant de le faire reformuler.");
  // The index of the lead-in also selects the equivalent in each pair, so there are as many
  // variants as lead-ins, and each keeps to one choice throughout.
  return leadIns[section].map((leadIn, variant) => {
    // The replacements run one after another on the same text. "Je souhaite rejoindre votre
    // équipe" becomes "Je désire intégrer votre équipe", then "Je tiens à renforcer votre équipe"
    // in the second variant; $1 keeps the capital. An equivalent missing at this index puts the
    // matched words back.
    const reworded = equivalents.reduce((held, [words, others]) => held.replace(words, others[variant] ?? "$&"), text);
    // When no phrase was replaced, the lead-in goes in front, so the result still differs from the
    // text.
    return reworded === text ? sentences(leadIn, text) : reworded;
  });
};

const newVersionsOf = (section: LetterPassage, { contenu }: TasmioDocument) => {
  const organisation = plainText(contenu.destinataireEntreprise) || "votre équipe";
  // The comma that ends a salutation is removed because the closing formulas add their own:
  // "Madame," gives "Veuillez recevoir, Madame, mes salutations respectueuses."
  const salutation = plainText(contenu.civilite).replace(/,$/, "") || "Madame, Monsieur";
  return {
    introduction: [
      `Je souhaite rejoindre ${organisation}, et je vous adresse ma candidature.`,
      `C’est avec un vif intérêt que je propose mes services à ${organisation}.`,
    ],
    corps: [
      `J’aimerais mettre mon sérieux et mon envie d’apprendre au service de vos projets. Rejoindre ${organisation} m’en donnerait l’occasion.`,
      `Je cherche un poste où être utile rapidement, et je saurai apporter à ${organisation} tout mon engagement.`,
    ],
    conclusion: [tones.naturel.conclusion, tones.formel.conclusion],
    formulePolitesse: [
      `Veuillez recevoir, ${salutation}, mes salutations respectueuses.`,
      `Je vous prie de croire, ${salutation}, à ma considération distinguée.`,
    ],
  }[section];
};

/** Another text than the passage and, where there is one, than the previous proposal. The instruction is not understood. */
const suggestPassage = (letter: TasmioDocument, { section, mode, previousSuggestion }: DocumentSuggestionRequest) => {
  const stored = typeof letter.contenu[section] === "string" ? letter.contenu[section] : "";
  const versions = mode === "reformuler" ? rewordingsOf(section, stored) : newVersionsOf(section, letter);
  const others = versions.filter((version) => version !== stored.trim());
  // With both versions available, requests alternate: no previous proposal gives the first, the
  // first gives the second, and the second gives the first again. If the passage itself equals one
  // version, the other is returned even when it was the previous proposal.
  return others.find((version) => version !== previousSuggestion) ?? others[0];
};
