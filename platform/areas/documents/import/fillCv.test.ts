import { expect, test } from "vitest";
import { fillCv } from "./fillCv";
import { fillLetter } from "./fillLetter";
import { toPhrases } from "./phrases";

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
    "janv. 2019 - juin 2019",
    "Langues",
    "Français (Courant), Anglais : scolaire",
    "Projets",
    "Caisse du village",
  );
  expect(fillCv(phrases, "fr")).toMatchObject({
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
    sectionsPersonnalisees: [{ contenu: "<p>Caisse du village</p>" }],
  });
});

test("two columns are told apart, in whatever order the PDF lists their text", () => {
  const run = (text: string, left: number, y: number) => ({ text, left, right: left + 150, y, size: 10 });
  const runs = [
    run("P R O F I L", 250, 50),
    run("Compétences", 20, 60),
    run("Rigoureuse.", 250, 80),
    run("Paie", 20, 80),
  ];
  const cv = fillCv(toPhrases({ pages: [""], runs: [runs.reverse()], isScanned: false }), "fr");
  expect(cv).toMatchObject({ profil: "<p>Rigoureuse.</p>", competences: ["Paie"] });
});

test("a text that no rule understands is kept", () => {
  const phrases = scan("quelques notes.");
  expect([fillCv(phrases, "fr").profil, fillLetter(phrases, "lettre").corps]).toEqual(
    Array(2).fill("<p>quelques notes.</p>"),
  );
});
