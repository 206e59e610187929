/*
 * Pins down which checks a CV raises and in what order. The method is to start from a content that
 * raises none, change one field, and expect exactly the checks that this change causes. Content
 * goes through `normalizeCv` first, so partial records are enough.
 */
import { expect, test } from "vitest";
import type { CvContent } from "@/documents/records/cv";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { buildCvChecks } from "./buildCvChecks";

const skills = ["Docker", "Git", "React", "SQL", "Python", "API"];
/**
 * Names the job title and all six skills, then adds 6 × 24 = 144 characters of filler. The "short
 * profile" case uses the same opening without the filler and is reported.
 */
const story = `Développeur web : ${skills.join(", ")}. ${"Application web testée. ".repeat(6)}`;
/**
 * Complete enough to serve as an experience, a training, a diploma or a certificate.
 */
const item = { titre: "Développeur web", lieu: "Port", debutAnnee: "2020", finAujourdHui: true, description: story };

/**
 * The baseline of the cases below, so it must itself raise nothing. The experience adds an action
 * verb and a figure, "Piloté 3 projets", because a figure alone still raises `experiences-impact`.
 * The blank first phone shows that a valid number further down the list is enough.
 */
const soundContent: Partial<CvContent> = {
  nom: "Rabe",
  prenom: "Soa",
  titre: "Développeur web",
  email: "soa@example.com",
  telephones: ["", "+261 34 00 000 0"],
  ville: "Toamasina",
  profil: story,
  experiences: [{ ...item, description: `${story} Piloté 3 projets.` }],
  diplomes: [item],
  competences: skills,
  qualites: ["Calme", "Précise"],
  langues: [{ nom: "Malgache", niveau: 5 }],
};

const checksOf = (content: Partial<CvContent>) => buildCvChecks(normalizeCv({ content }));

test("an empty CV gets its checks by priority, and a sound one none", () => {
  // An experience holding only an empty paragraph counts as absent: the result is
  // `experiences-empty`, not an incomplete entry. The order isn't by section either, as
  // `infos-location` comes after the skills.
  expect(checksOf({ experiences: [{ description: "<p></p>" }] }).map(({ id }) => id)).toEqual([
    "infos-name",
    "infos-title",
    "infos-contact",
    "profil-empty",
    "experiences-empty",
    "education-empty",
    "skills-count",
    "infos-location",
    "semantic-alignment",
    "langues-empty",
    "qualities-count",
  ]);
  expect(checksOf(soundContent)).toEqual([]);
});

/**
 * Neither of these raises a check: the first has no name, and the second describes its level in
 * text, so its 0 is ignored. They still count in the index, which puts the language after them at
 * 2.
 */
const languages = [{ nom: "" }, { nom: "Anglais", mode: "text", niveau: 0 }] as const;

// Blank entries are skipped but keep their place, so the experience after one is reported at index
// 2. A level of 0 is reported, while an absent level is not.
test.each<[string, Partial<CvContent>, object[]]>([
  ["a phone of six digits", { telephones: ["12 34 56"] }, [{ id: "infos-contact" }]],
  ["an e-mail without a dot", { email: "soa@example" }, [{ id: "infos-contact" }]],
  ["a short profile", { profil: `<p>Développeur web : ${skills.join(", ")}</p>` }, [{ id: "profil-short" }]],
  [
    "figures without an action verb",
    { experiences: [{ ...item, description: `${story} 15 %` }] },
    [{ id: "experiences-impact" }],
  ],
  [
    "an experience with only a title, after a blank one",
    { experiences: [...(soundContent.experiences ?? []), {}, { titre: "Web" }] },
    [
      {
        id: "experiences-incomplete-2",
        focusIndex: 2,
        detail:
          "Il manque l’établissement ou l’espace, la date de début, la date de fin et une description précise sur cette expérience.",
      },
    ],
  ],
  [
    "a training without an end",
    { formations: [item, { ...item, finAujourdHui: false }] },
    [{ id: "education-incomplete-formations-1", section: "formations", focusIndex: 1, label: "Formations" }],
  ],
  [
    "a certificate without a title",
    { certificats: [{ ...item, titre: " " }] },
    [{ id: "certificats-incomplete-0", detail: "Il manque le titre sur ce certificat." }],
  ],
  [
    "a language of level 0",
    { langues: [...languages, { nom: "Malgache", niveau: 0 }] },
    [{ id: "langues-level-2", focusIndex: 2 }],
  ],
  ["a language whose level is absent", { langues: [...languages, { nom: "Malgache" }] }, []],
])("%s", (_, changes, expected) => {
  // Each change replaces a whole field of the baseline. `toMatchObject` compares only the
  // properties listed but requires arrays of equal length, so an extra check fails the case.
  expect(checksOf({ ...soundContent, ...changes })).toMatchObject(expected);
});

test("six skills that belong to no job ask for keywords", () => {
  // The spread makes six one-letter skills, as many as the sound CV has, so the count is satisfied
  // and only the keyword check remains. The filter drops the checks raised by the empty sections.
  expect(checksOf({ competences: [..."abcdef"] }).filter(({ section }) => section === "competences")).toMatchObject([
    { id: "skills-ats" },
  ]);
});
