/*
 * Checks how the text of a CV or a letter is sorted into form fields. Input comes as plain lines
 * through scan, as positioned pieces through run and set, or as real files through readDocument;
 * toPhrases turns each into phrases, and fillCv or fillLetter turns those into the form. Positions
 * are chosen so that one distance, font or column decides each case, so moving a piece can change
 * what is tested. The file cases also compare the words of the form with a text copy of the
 * source.
 */
import { readFileSync } from "node:fs";
import { readDocument } from "@platform/reading/readDocument";
import { expect, test } from "vitest";
import { withoutAccents } from "@/core/values/withoutAccents";
import { sectionPlainText } from "@/documents/records/sectionContent";
import { fillCv } from "./fillCv";
import { fillLetter } from "./fillLetter";
import { toPhrases } from "./phrases";

/**
 * Null runs mean that no positions are known, so only the words and the order of the lines can
 * guide the reading.
 */
const scan = (...lines: string[]) => toPhrases({ pages: [lines.join("\n")], runs: [null], isScanned: true });

test("a scanned CV gives its identity and its sections, with its text made safe as markup", () => {
  const phrases = scan(
    "Lova RABE",
    "Comptable",
    "lova@exemple.mg | 034 12 345 67 | CIN : 101 012 034 567",
    "II. EXPÉRIENCE",
    "Comptable - Sava Export, Sambava",
    "03/2021 - aujourd’hui",
    "• Clôture des comptes de 2022 <b>seule</b>.",
    "Stagiaire - Banque du Sud",
    "janv. 2019 → juin 2019",
    "Langues",
    "Français (Courant), Anglais : scolaire",
    "V. Autres compétences",
    "Paie",
    "Projets",
    "Caisse du village",
  );
  // toMatchObject ignores fields that are not listed, but an array must have exactly the listed
  // number of items. Two experiences therefore also means that no line was mistaken for a third
  // job.
  expect(fillCv(phrases).content).toMatchObject({
    nom: "RABE",
    prenom: "Lova",
    titre: "Comptable",
    email: "lova@exemple.mg",
    telephones: ["034 12 345 67"],
    experiences: [
      {
        lieu: "Sava Export",
        ville: "Sambava",
        debutMois: "03",
        finAujourdHui: true,
        description: "<p>Clôture des comptes de 2022 &lt;b&gt;seule&lt;/b&gt;.</p>",
      },
      { titre: "Stagiaire", debutMois: "01", finMois: "06", finAnnee: "2019" },
    ],
    langues: [
      { nom: "Français", niveau: 5 },
      { nom: "Anglais", text: "scolaire" },
    ],
    competences: ["Paie"],
    sectionsPersonnalisees: [{ contenu: "<p>Caisse du village</p>" }],
  });
});

/**
 * Every piece is 150 wide whatever its text, with one size and no font, so position alone tells
 * the pieces apart: at left 20 it ends at 170, clear of a column that starts at 200 or 250.
 */
const run = (text: string, left: number, y: number) => ({ text, left, right: left + 150, y, size: 10, font: "" });

test("two columns are told apart, in whatever order the PDF lists their text", () => {
  // The columns start at 20 and 250, and their titles are 10 apart in height, so reading straight
  // down the page would mix them. The spaced letters of the first title must still be read as one
  // word.
  const runs = [
    run("P R O F I L", 250, 50),
    run("Compétences", 20, 60),
    run("Rigoureuse.", 250, 80),
    run("Paie", 20, 80),
  ];
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs.reverse()], isScanned: false }));
  expect(content).toMatchObject({ profil: "<p>Rigoureuse.</p>", competences: ["Paie"] });
});

test("a licence stands among the other details, or under a title of its own", () => {
  // Labels at 20 and values at 200 make three rows, 20 apart. The licence is an ordinary row here,
  // so it must open no section of its own.
  const details = [
    ["Nom", "Rabe"],
    ["Permis", "B"],
    ["Téléphone", "034 12 345 67"],
  ].flatMap(([label = "", value], row) => [run(label, 20, 20 * row), run(`: ${value}`, 200, 20 * row)]);
  const phrases = toPhrases({ pages: [""], runs: [details], isScanned: false });
  expect(fillCv(phrases).content).toMatchObject({
    nom: "Rabe",
    permisConduire: "B",
    telephones: ["034 12 345 67"],
    sectionsPersonnalisees: [],
  });
  // Here the licence has a title, and the name comes last, below it: the name must neither join
  // the licence nor be lost.
  expect(fillCv(scan("LANGUES", "Malgache", "PERMIS", "Permis B", "Lanto RABE")).content).toMatchObject({
    nom: "RABE",
    permisConduire: "B",
    langues: [{ nom: "Malgache" }],
  });
});

test("in a table, a text that takes several lines of its cell stays whole, and only an unknown column keeps its name", () => {
  // Lines within a cell are 12 apart and rows 20 apart: the first job runs over 60, 72 and 84, and
  // the next starts at 104. "2012 à ce" and "jour" must be joined before the end date can be
  // understood.
  const runs = [
    run("Expériences", 20, 20),
    run("Période", 20, 40),
    run("Poste", 200, 40),
    run("Employeur", 400, 40),
    run("Contrat", 600, 40),
    run("2012 à ce", 20, 60),
    run("Responsable", 200, 60),
    run("Coopérative", 400, 60),
    run("CDI", 600, 60),
    run("jour", 20, 72),
    run("de", 200, 72),
    run("agricole", 400, 72),
    run("filière", 200, 84),
    run("De 2004 à 2011", 20, 104),
    run("Technicien", 200, 104),
    run("Projet Soa", 400, 104),
    run("Langues", 20, 140),
    run("Lu", 200, 140),
    run("Parlé", 400, 140),
    run("Bambara", 20, 160),
    run("bien", 200, 160),
    run("faible", 400, 160),
    run("Anglais", 20, 180),
    run("faible", 200, 180),
    run("faible", 400, 180),
  ];
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false }));
  // The contract column has no field of its own, so its heading is kept in front of the value,
  // while the headings that were understood disappear into their fields.
  expect(content.experiences).toMatchObject([
    {
      titre: "Responsable de filière",
      lieu: "Coopérative agricole",
      ville: "Contrat\u00a0: CDI",
      debutAnnee: "2012",
      finAujourdHui: true,
    },
    { titre: "Technicien", lieu: "Projet Soa", debutAnnee: "2004", finAnnee: "2011" },
  ]);
  // When the two columns disagree, the text keeps both with their headings. Anglais is weak in
  // both and simply gets level 1.
  expect(content.langues).toMatchObject([
    { nom: "Bambara", niveau: 3, text: "Lu\u00a0: bien, Parlé\u00a0: faible" },
    { nom: "Anglais", niveau: 1 },
  ]);
});

test("sections side by side keep their titles, even those that could name a table’s columns", () => {
  // Both titles stand at height 60, just like a table's heading row, yet each opens its own
  // section. The levels at 420 belong to the languages at 250 on the same height, not to a third
  // section.
  const runs = [
    run("Diplômes", 20, 60),
    run("Langues", 250, 60),
    run("Licence", 20, 80),
    run("Français", 250, 80),
    run("courant", 420, 80),
    run("Anglais", 250, 92),
    run("notions", 420, 92),
  ];
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false }));
  expect(content).toMatchObject({ diplomes: [{ titre: "Licence" }], langues: [{ niveau: 5 }, { niveau: 2 }] });
});

test("a text beside or below a language says how well it is spoken, and names no other language", () => {
  // "Langue d’enseignement" is 12 below Malgache and describes it, though it begins with the word
  // for a language. The next row is 20 further down and starts new languages.
  const runs = [
    run("Langues", 20, 20),
    run("Malgache", 20, 40),
    run("Français", 200, 40),
    run("DALF C1", 400, 40),
    run("Langue d’enseignement", 20, 52),
    run("Anglais", 20, 72),
    run("Espagnol courant", 200, 72),
  ];
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false }));
  expect(content.langues).toMatchObject([
    { nom: "Malgache", text: "Langue d’enseignement" },
    { nom: "Français", text: "DALF C1" },
    { nom: "Anglais" },
    { nom: "Espagnol", niveau: 5 },
  ]);
});

test("items side by side keep their own dates, and a town below the dates in the margin belongs to the job", () => {
  // The certificates stand in pairs, so each place belongs to the title above it and not to the
  // one beside it. In the job, the town at 112 and the description at 114 are almost level, and
  // only their columns, 20 and 250, separate them.
  const runs = [
    run("Certificats", 20, 20),
    run("Hygiène | 2022", 20, 40),
    run("Secourisme | 2018", 250, 40),
    run("Institut Soa", 20, 52),
    run("Croix-Rouge", 250, 52),
    run("Expériences", 20, 80),
    run("2019 - 2023", 20, 100),
    run("Technicienne | Sava Export", 250, 100),
    run("Antsirabe", 20, 112),
    run("Entretien des machines.", 250, 114),
  ];
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false }));
  expect(content).toMatchObject({
    certificats: [
      { titre: "Hygiène", lieu: "Institut Soa", debutAnnee: "2022" },
      { titre: "Secourisme", lieu: "Croix-Rouge", debutAnnee: "2018" },
    ],
    experiences: [{ lieu: "Sava Export", ville: "Antsirabe", description: "<p>Entretien des machines.</p>" }],
  });
});

/** Ten letters take 50 points. */
const set = (text: string, left: number, y: number, font = "plain") => ({
  text,
  left,
  right: left + text.length * 5,
  y,
  size: 10,
  font,
});

test("a name and the titles of two certificates side by side may take several lines", () => {
  // The last line comes in three pieces. "reste" ends at 45 and "à l" starts at 50, so a space
  // goes between them; "à l" ends at 65, exactly where "’aise." starts, so those two join without
  // one.
  const heading = [
    set("Nirina Fanomezantsoa", 20, 20, "bold"),
    set("Rakotomalala", 20, 32, "bold"),
    set("Comptable", 20, 46),
    set("Profil", 20, 70, "title"),
    set("Même aux heures pleines, je", 20, 90),
    set("reste", 20, 102),
    set("à l", 50, 102),
    set("’aise.", 65, 102),
  ];
  // The same height holds different things in each column: at 52 the left title goes on in bold
  // while the right column is already at its date. The font shows that "du travail" still belongs
  // to the title.
  const certificates = [
    set("Certificats", 20, 20, "title"),
    set("Certificat de sauveteur diplômé", 20, 40, "bold"),
    set("Hygiène", 200, 40, "bold"),
    set("du travail", 20, 52, "bold"),
    set("2018", 200, 52),
    set("2022", 20, 64),
    set("Institut Soa", 200, 64),
    set("Croix-Rouge", 20, 76),
  ];
  const read = (runs: typeof heading) => fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false })).content;
  expect(read(heading)).toMatchObject({
    nom: "Rakotomalala",
    prenom: "Nirina Fanomezantsoa",
    titre: "Comptable",
    profil: "<p>Même aux heures pleines, je reste à l’aise.</p>",
    sectionsPersonnalisees: [],
  });
  expect(read(certificates).certificats).toMatchObject([
    { titre: "Certificat de sauveteur diplômé du travail", lieu: "Croix-Rouge", debutAnnee: "2022" },
    { titre: "Hygiène", lieu: "Institut Soa", debutAnnee: "2018" },
  ]);
});

test("the items of a list whose bullets are drawn stay apart, by their distance", () => {
  // No bullet is present as text, so spacing has to do its work: 15 between 68 and 83 starts a new
  // item, while 12 between 83 and 95 continues the last one.
  const runs = [
    set("Expériences", 20, 20, "title"),
    set("Comptable | 2019 - 2021", 20, 40, "bold"),
    set("Sava Export", 20, 52),
    set("Tenue de la caisse, saisie des factures et déclarations annuelles de TVA", 30, 68),
    set("Classement des dossiers et réponses aux questions des clients de la région", 30, 83),
    set("Sava", 30, 95),
  ];
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false }));
  expect(content.experiences?.[0]?.description).toBe(
    "<p>Tenue de la caisse, saisie des factures et déclarations annuelles de TVA</p>" +
      "<p>Classement des dossiers et réponses aux questions des clients de la région Sava</p>",
  );
});

test("a job below the name is no section, even in the style of the titles, nor is an indented table a column", () => {
  // The job title has the same bold font as the section title, so style alone cannot decide; its
  // place under the large name does. The rows at 26 are indented by 6 from the titles at 20, too
  // little to make a column of their own.
  const runs = [
    { ...run("Lova Rabe", 20, 20), size: 20 },
    run("Chef de projet", 20, 40),
    run("Permis", 26, 60),
    run(": B", 200, 60),
    run("Expériences", 20, 80),
    run("2019 - 2023", 26, 100),
    run("Comptable", 200, 100),
  ].map((phrase) => ({ ...phrase, font: /^(Chef|Exp)/.test(phrase.text) ? "bold" : "plain" }));
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false }));
  expect(content).toMatchObject({
    titre: "Chef de projet",
    permisConduire: "B",
    experiences: [{ titre: "Comptable" }],
    sectionsPersonnalisees: [],
  });
});

test("a line in lower case goes on with a title that was cut, but not with a name, a date or another language", () => {
  // Each lower-case line follows something complete: a name, then a date. Neither may absorb the
  // next line, and the second language must not be merged into the first, whose level differs.
  const lines = [
    "Miora RABE",
    "comptable",
    "Née le 3 mars 1990",
    "malgache",
    "LANGUES",
    "Anglais courant, notions d’hindi",
  ];
  expect(fillCv(scan(...lines)).content).toMatchObject({
    prenom: "Miora",
    dateNaissance: "1990-03-03",
    nationalite: "malgache",
    langues: [{ nom: "Anglais", niveau: 5 }, { niveau: 2 }],
  });
  // The counterpart: "Responsable de" cannot end there, so the lower-case line below completes it.
  expect(fillCv(scan("Miora RABE", "Responsable de", "filière")).content.titre).toBe("Responsable de filière");
});

// Each row pairs the scanned lines with the fields they must fill, and test.for passes the row as
// one argument, hence the destructuring below. Several rows are near twins: an address cut across
// two lines is rejoined with or without a hyphen, but a website above an address is not glued to
// it; PARCOURS opens the jobs, while PARCOURS SCOLAIRE opens the diplomas.
test.for([
  [["JEAN-PIERRE RABE", "jp.rabe@exemple.mg"], { nom: "Rabe", prenom: "Jean-Pierre" }],
  [
    ["Miora RABE", "Née le 3 mars 1990 à Ambato, Mahajanga, divorcée, 2 enfants, permis B"],
    { lieuNaissance: "Ambato, Mahajanga", etatCivil: "divorcée, 2 enfants", permisConduire: "B" },
  ],
  [
    ["LANGUES", "Malgache", "PARCOURS", "Comptable", "2019 - 2021", "PARCOURS SCOLAIRE", "Licence", "2017"],
    { experiences: [{ titre: "Comptable" }], diplomes: [{ titre: "Licence" }] },
  ],
  [
    ["Miora RABE", "034 12 345 67", "Porte 4, 67 ha Sud, Antananarivo", "Permis A, B", "Mobilité : toute l’île"],
    {
      adresse: "Porte 4, 67 ha Sud",
      ville: "Antananarivo",
      permisConduire: "A, B",
      champsPersonnalises: [{ label: "Mobilité", value: "toute l’île" }],
    },
  ],
  [["Miora RABE", "Lot II M 45", "101 Antananarivo"], { adresse: "Lot II M 45", postal: "101", ville: "Antananarivo" }],
  [["Miora RABE", "miora.rabe@hotel-", "baobab.mg"], { email: "miora.rabe@hotel-baobab.mg" }],
  [
    ["Miora RABE", "miora-", "lalao.rabe@", "baobab.mg", "36 ans"],
    { email: "miora-lalao.rabe@baobab.mg", champsPersonnalises: [{ label: "Âge", value: "36 ans" }] },
  ],
  [
    ["DIPLÔMES", "Master", "Institut de la communication, des affaires et du droit, Antananarivo", "2019"],
    { diplomes: [{ lieu: "Institut de la communication, des affaires et du droit", ville: "Antananarivo" }] },
  ],
  [["LANGUES", "FRANÇAIS : courant"], { langues: [{ nom: "Français", niveau: 5 }] }],
  [["PROFIL", "Je transmets mon savoir-", "faire."], { profil: "<p>Je transmets mon savoir-faire.</p>" }],
  [["Miora RABE", "miora.fanomezantsoa", "rabe@baobab.mg"], { email: "miora.fanomezantsoarabe@baobab.mg" }],
  [
    ["LANGUES", "Malgache", "Anglais : lu et écrit, TOEIC 820 points"],
    { langues: [{ nom: "Malgache" }, { nom: "Anglais", text: "lu et écrit, TOEIC 820 points" }] },
  ],
  [["Miora RABE", "www.atelier-rabe.mg", "rabe@baobab.mg"], { email: "rabe@baobab.mg" }],
  [
    ["LOISIRS", "Lecture", "Je certifie exacts ces renseignements."],
    { centreInterets: ["Lecture"], footer: "<p>Je certifie exacts ces renseignements.</p>" },
  ],
] as const)("each part of %j has its field", ([lines, expected]) => {
  expect(fillCv(scan(...lines)).content).toMatchObject(expected);
});

test("a text that no rule understands is kept", () => {
  // With no title, name or contact to go by, the line still has to land somewhere: as a paragraph
  // in the CV's profile, and as plain text in the body of the letter.
  const phrases = scan("quelques notes.");
  expect(fillCv(phrases).content.profil).toBe("<p>quelques notes.</p>");
  expect(fillLetter(phrases, "lettre").contenu.corps).toBe("quelques notes.");
});

/**
 * Resolved against this module's own URL, so the fixtures are found whatever directory the tests
 * are started from.
 */
const fixture = (name: string) => readFileSync(new URL(`fixtures/${name}`, import.meta.url));

/**
 * Accents go first because the pattern knows only a to z: "née" must become the single word "nee"
 * and not be cut at its accent.
 */
const wordsOf = (text: string) =>
  withoutAccents(text)
    .toLowerCase()
    .match(/[a-z0-9]+/g) ?? [];

/** The words of all texts in the form, without their markup. */
const wordsIn = (form: object) => {
  const words = new Set<string>();
  // Serialising serves only to walk the form: the replacer is called for each nested value and its
  // result is thrown away. It has to return the value, or the walk would not go down into objects
  // and lists. Field names are not counted as words.
  JSON.stringify(form, (_key, value) => {
    if (typeof value === "string") for (const word of wordsOf(sectionPlainText(value))) words.add(word);
    return value;
  });
  return words;
};

// Beside each file stands the text that its word processor gives for it.
test.for([
  [
    "une-colonne.pdf",
    "tel nee le mai permis depuis mars courant",
    {
      dateNaissance: "1993-05-14",
      experiences: [{ finAujourdHui: true }, { titre: "Secrétaire", lieu: "Transports Soa" }, { titre: "Stagiaire" }],
      competences: ["Word", "Excel avancé (tableaux croisés, macros)", "PowerPoint"],
      langues: [{ niveau: 5, text: "langue maternelle" }, { niveau: 5 }, { niveau: 3, text: "B2" }],
    },
  ],
  [
    "deux-colonnes.pdf",
    "contact depuis",
    {
      nom: "ANDRIAMAHEFA",
      titre: "Logisticien portuaire",
      experiences: [{ titre: "Chef de quai", debutAnnee: "2019", finAujourdHui: true }, { titre: "Agent de transit" }],
      diplomes: [{ titre: "Master en transport maritime" }],
    },
  ],
  [
    "tableau.pdf",
    "curriculum vitae etat civil nom prenoms date naissance avril situation matrimoniale adresse telephone e mail ce jour permis conduire",
    {
      prenom: "Jean Olivier",
      lieuNaissance: "Mahajanga",
      etatCivil: "Marié, 2 enfants",
      permisConduire: "Catégories A et B",
    },
  ],
  ["scan.pdf", "ne 2 juin a depuis", { nom: "RABEMANANTSOA", formations: [{ titre: "Brevet de cuisine" }] }],
  ["deux-colonnes.jpg", "contact depuis", { nom: "ANDRIAMAHEFA", centreInterets: ["Plongée", "Échecs"] }],
  ["photo.jpg", "", { nom: "RASOLO", competences: ["Patronage (robes, vestes)", "broderie"] }],
] as const)(
  "%s keeps every word but those that the form’s own labels, dates and levels say",
  async ([name, said, expected]) => {
    const cv = fillCv(toPhrases(await readDocument(fixture(name))));
    const kept = wordsIn(cv);
    // Replaces the extension, so scan.pdf is compared with scan.txt, and the PDF and JPG of
    // deux-colonnes share one text.
    const source = wordsOf(String(fixture(name.replace(/\w+$/, "txt"))));
    // The lost words must equal the expected ones exactly, in the order of their first appearance,
    // so the case fails both when a word goes missing and when an expected loss is kept. A date
    // stored as 1993-05-14 still contains 1993 and 14, but the month's name is gone.
    expect([...new Set(source)].filter((word) => !kept.has(word)).join(" ")).toBe(said);
    expect(cv.content).toMatchObject(expected);
  },
);

test("in a letter, a street without a number is no company, a date without a year no name, nor “L’intéressée”", () => {
  // The two address lines have no number to give them away; isAddressLine accepts them through
  // "zone" at the start of a line and "place" before a d. The line above the last name is a
  // formula, which must not be taken as the signature.
  const { contenu } = fillLetter(
    scan(
      "Miora RABE",
      "034 12 345 67",
      "Madame Lalao SOA",
      "Cheffe de quai",
      "Banque de l’Île",
      "Zone artisanale",
      "Place de l’Indépendance",
      "Toamasina, le 1er mars",
      "Madame,",
      "Votre annonce a retenu mon attention.",
      "Veuillez agréer mes salutations.",
      "L’intéressée,",
      "Miora RABE",
    ),
    "lettre",
  );
  expect(contenu).toMatchObject({
    destinataireFonction: "Cheffe de quai",
    destinataireEntreprise: "Banque de l’Île",
    destinataireAdresse: "Zone artisanale, Place de l’Indépendance",
    ville: "Toamasina",
    date: "1er mars",
    signatureNom: "Miora RABE",
  });
});

test("a letter’s subject may be the same as its title", () => {
  // The same words appear twice, first as the title and then below "Objet" on a line of its own.
  // Finding them in one place must not remove them from the other.
  const lines = ["Demande d’emploi", "Fanja Soa", "Objet", "Demande d’emploi", "Madame,", "Je suis disponible."];
  expect(fillLetter(scan(...lines), "demande").contenu).toMatchObject({
    expediteurNom: "Fanja Soa",
    objet: "Demande d’emploi",
  });
});

test.each(["Fanja Soa", ""])("the title above a letter is not its sender, signed “%s”", (signature) => {
  // The title runs over two lines and names the company that appears again as the recipient. In
  // the second case nothing follows the closing formula, and the signature is then expected to be
  // the sender's name from the heading.
  const { titre, contenu } = fillLetter(
    scan(
      "Ma candidature",
      "chez Sava Export",
      "Fanja Soa",
      "fanja.s@exemple.mg",
      "Sava Export",
      "Madame,",
      "Votre annonce a retenu mon attention.",
      "Veuillez agréer mes salutations.",
      signature,
    ),
    "lettre",
  );
  expect(titre).toBe("Ma candidature chez Sava Export");
  expect(contenu).toMatchObject({
    expediteurNom: "Fanja Soa",
    expediteurAdresse: "",
    destinataireNom: "Sava Export",
    signatureNom: "Fanja Soa",
  });
});

test("an address keeps all its lines, and gives its postcode and its town to their own fields", () => {
  // Spacing marks the limits of the address: its three lines are 12 apart, with 16 above it and 16
  // below. The last of them also holds the postcode and the town, which must leave the street
  // part.
  const runs = [
    run("Lanto Rabe", 20, 20),
    run("lanto@exemple.mg", 20, 50),
    run("Lot IVK 112 Ambohimanarina", 20, 66),
    run("Nord, près de l’école et du", 20, 78),
    run("Marché, 101, Antananarivo", 20, 90),
    run("Disponible en mars", 20, 106),
    run("Langues", 20, 150),
  ];
  const { content } = fillCv(toPhrases({ pages: [""], runs: [runs], isScanned: false }));
  expect(content).toMatchObject({
    adresse: "Lot IVK 112 Ambohimanarina Nord, près de l’école et du Marché",
    postal: "101",
    ville: "Antananarivo",
    sectionsPersonnalisees: [{ contenu: "<p>Disponible en mars</p>" }],
  });
});

// Each wording must be understood as a whole, since leftover words could end up in the job or hide
// the start of the next one. The second job with its own two years shows that the reading resumed
// in the right place.
test.each([
  "à ce jour",
  "maintenant",
  "à nos jours",
  "jusqu’à présent",
  "toujours en poste",
  "actuellement",
  "en poste",
  "current",
])("a job until “%s” is the present one, and those below stay whole", (present) => {
  const jobs = scan(
    "EXPÉRIENCES",
    "Comptable - Sava Export, Sambava",
    `Mars 2019 – ${present}`,
    "Stagiaire - Banque du Sud",
    "2016 – 2018",
  );
  expect(fillCv(jobs).content.experiences).toMatchObject([
    { titre: "Comptable", debutMois: "03", debutAnnee: "2019", finAujourdHui: true },
    { titre: "Stagiaire", debutAnnee: "2016", finAnnee: "2018" },
  ]);
});

test("a photographed sidebar doesn’t take the name, nor a language the lowest level, and its bullets part its items", () => {
  // The sidebar is read before the name, as a photograph may give it. In the skills, a lone "e",
  // "*" or "»" stands where a bullet was and parts two items, whereas the quotation marks that
  // form a pair stay in the text.
  const phrases = scan(
    "Contact",
    "lanto.rabe@exemple.mg",
    "Langues",
    "Malgache, français",
    "Permis",
    "Permis B",
    "Compétences",
    "Gestion des stocks e Transit e Projet « Soa » local",
    "Négociation * Achats » Douane »",
    "Lanto RABE",
    "Accroche",
    "Ponctuel,",
    "et toujours calme.",
  );
  // The languages come without any level, so their mode is "text" and no level is made up for
  // them.
  expect(fillCv(phrases).content).toMatchObject({
    nom: "RABE",
    prenom: "Lanto",
    profil: "<p>Ponctuel, et toujours calme.</p>",
    competences: ["Gestion des stocks", "Transit", "Projet « Soa » local", "Négociation", "Achats", "Douane"],
    langues: [
      { nom: "Malgache", mode: "text" },
      { nom: "français", mode: "text" },
    ],
  });
});
