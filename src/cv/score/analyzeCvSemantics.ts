import { clamp } from "@/core/values/clamp";
import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import type { Cv, CvContent } from "@/documents/records/cv";
import { parseListValue, parseRecordList } from "@/documents/records/sectionContent";
import { distinct, mean, percentWhere, rangeScore, sum, vocabularyCoverage } from "./measures";
import { hasMeasurableResult, normalizeScoreText, scoreTokens, splitSentences } from "./scoreText";
import { clicheWords, generalActionVerbs, type JobSectorProfile, jobSectorProfiles, resultWords } from "./vocabularies";

type Quality = "alignment" | "impact" | "ats" | "clarity" | "redundancy";

/** The confidence and the five scores are integers from 0 to 100. */
export type CvSemanticAnalysis = Record<`${Quality}Score`, number> & {
  inferredDomainLabel: string;
  domainConfidence: number;
  /** Advice for each quality that is under its threshold. */
  recommendations: Partial<Record<Quality, string>>;
};

type SectorTexts = Record<"title" | "profile" | "skills" | "experience" | "all", string>;

const advice = [
  ["alignment", 65, "Aligner le titre, le profil, les expériences et les compétences autour du même métier cible."],
  ["impact", 60, "Ajouter des verbes d’action et des résultats chiffrés dans les expériences."],
  ["ats", 65, "Ajouter des mots-clés métier et outils concrets utiles aux recruteurs et ATS."],
  ["clarity", 65, "Rendre le profil et les descriptions plus précis, moins génériques et plus factuels."],
  ["redundancy", 70, "Supprimer les répétitions et remplacer les termes vagues par des preuves concrètes."],
] as const;

/** Guesses the job that a CV aims at, and rates its wording. */
export const analyzeCvSemantics = ({ content }: Cv): CvSemanticAnalysis => {
  const { texts, skills, experienceDescriptions, educationDescriptions } = readTexts(content);
  const tokens = {
    title: scoreTokens(texts.title),
    profile: scoreTokens(texts.profile),
    skills: scoreTokens(texts.skills),
    experience: scoreTokens(texts.experience),
    education: scoreTokens(texts.education),
    all: scoreTokens(texts.all),
  };
  const { sector, confidence } = findSector(texts);
  const sectorTokens = sector ? phraseTokens([...sector.roles, ...sector.keywords, ...sector.tools]) : [];

  const target = targetVocabulary(tokens, sectorTokens);
  const alignment =
    0.22 * vocabularyCoverage(target, tokens.profile) +
    0.28 * vocabularyCoverage(target, tokens.experience) +
    0.22 * vocabularyCoverage(tokens.skills, tokens.experience) +
    0.16 * vocabularyCoverage(tokens.title, [...tokens.profile, ...tokens.skills, ...tokens.experience]) +
    0.12 * confidence;
  const scores = {
    alignment,
    impact: computeImpactScore(experienceDescriptions, sector),
    ats:
      0.38 * vocabularyCoverage(sectorTokens, tokens.all) +
      0.28 * rangeScore(skills.length, 6, 12) +
      0.22 * alignment +
      0.12 * confidence,
    clarity: computeClarityScore(texts.profile, [...experienceDescriptions, ...educationDescriptions], tokens.all),
    redundancy: computeRedundancyScore(skills, texts.all, tokens.all),
  };

  return {
    inferredDomainLabel: sector?.label ?? "Domaine non détecté",
    domainConfidence: Math.round(confidence),
    alignmentScore: Math.round(scores.alignment),
    impactScore: Math.round(scores.impact),
    atsScore: Math.round(scores.ats),
    clarityScore: Math.round(scores.clarity),
    redundancyScore: Math.round(scores.redundancy),
    recommendations: Object.fromEntries(
      advice.filter(([quality, threshold]) => scores[quality] < threshold).map(([quality, , text]) => [quality, text]),
    ),
  };
};

const toText = (value: unknown) => formatPrimitiveValue(value, "analyse TASMIO");
const joinTexts = (values: unknown[]) => values.map(toText).join(" ");
const joinItems = (items: Record<string, unknown>[]) =>
  joinTexts(items.flatMap(({ titre, lieu, ville, description }) => [titre, lieu, ville, description]));

const readTexts = (content: CvContent) => {
  const experiences = parseRecordList(content.experiences);
  const education = [content.diplomes, content.formations, content.certificats].flatMap(parseRecordList);
  const skills = distinct(parseListValue(content.competences).map((skill) => toText(skill).trim())).filter(Boolean);
  const parts = {
    title: toText(content.titre),
    profile: toText(content.profil),
    skills: skills.join(" "),
    tags: joinTexts([content.qualites, content.centreInterets].flatMap(parseListValue)),
    experience: joinItems(experiences),
    education: joinItems(education),
    custom: joinTexts(parseRecordList(content.champsPersonnalises).flatMap(({ label, value }) => [label, value])),
  };
  return {
    texts: { ...parts, all: Object.values(parts).join(" ") },
    skills,
    experienceDescriptions: experiences.map(({ description }) => toText(description)),
    educationDescriptions: education.map(({ description }) => toText(description)),
  };
};

const searchedSectors = jobSectorProfiles.map((domain) => ({
  domain,
  roles: domain.roles.map(normalizeScoreText),
  keywords: domain.keywords.map(normalizeScoreText),
  tools: domain.tools.map(normalizeScoreText),
}));

/** Every sector with its raw score, the best first. A phrase counts wherever it occurs, even inside a word. */
export const inferJobSector = (texts: SectorTexts) => {
  const hitsIn = (html: string) => {
    const text = normalizeScoreText(html);
    return (phrases: string[]) => phrases.filter((phrase) => text.includes(phrase)).length;
  };
  const inTitle = hitsIn(texts.title);
  const inProfile = hitsIn(texts.profile);
  const inSkills = hitsIn(texts.skills);
  const inExperience = hitsIn(texts.experience);
  const inAll = hitsIn(texts.all);
  return searchedSectors
    .map(({ domain, roles, keywords, tools }) => ({
      domain,
      raw: sum([
        8 * inTitle(roles) + 4 * inProfile(roles) + 3 * inExperience(roles),
        4 * inTitle(keywords) + 3 * inProfile(keywords) + 5 * inSkills(keywords) + 3 * inExperience(keywords),
        7 * inSkills(tools) + 4 * inExperience(tools) + 2 * inAll(tools),
      ]),
    }))
    .sort((first, second) => second.raw - first.raw);
};

/** The confidence grows with the best sector's score and with its lead over the second. */
const findSector = (texts: SectorTexts) => {
  const [best, second] = inferJobSector(texts);
  if (!best?.raw) return { sector: null, confidence: 0 };
  const lead = (best.raw - (second?.raw ?? 0)) / best.raw;
  return { sector: best.domain, confidence: lead * 65 + Math.min(best.raw, 35) };
};

const phraseTokens = (phrases: string[]) => distinct(phrases.flatMap(scoreTokens));

const termWeights = [
  ["title", 5],
  ["skills", 4],
  ["experience", 2],
  ["profile", 2],
  ["education", 1],
] as const;

/** The 24 words that say best which job the CV aims at. */
const targetVocabulary = (tokens: Record<keyof SectorTexts | "education", string[]>, sectorTokens: string[]) => {
  const totals = new Map<string, number>();
  for (const [part, weight] of termWeights)
    for (const token of tokens[part]) totals.set(token, (totals.get(token) ?? 0) + weight);
  const topTerms = [...totals].sort(([, first], [, second]) => second - first).map(([token]) => token);

  return distinct([
    ...tokens.title,
    ...tokens.skills.slice(0, 12),
    ...sectorTokens.filter((token) => tokens.all.includes(token)).slice(0, 12),
    ...topTerms.slice(0, 18),
  ]).slice(0, 24);
};

const mentions = (phrases: string[]) => {
  const wanted = new Set(phraseTokens(phrases));
  return (sentence: string) => scoreTokens(sentence).some((token) => wanted.has(token));
};

const computeImpactScore = (descriptions: string[], sector: JobSectorProfile | null) => {
  const sentences = descriptions.flatMap(splitSentences);
  return (
    0.35 * percentWhere(sentences, mentions([...generalActionVerbs, ...(sector?.actionVerbs ?? [])])) +
    0.4 * percentWhere(sentences, hasMeasurableResult) +
    0.25 * percentWhere(sentences, mentions(resultWords))
  );
};

const isCliche = (token: string) => clicheWords.includes(token);
const countTokens = (html: string) => scoreTokens(html).length;

const profileLengthScore = (length: number) => {
  if (length === 0) return 0;
  return length >= 25 && length <= 75 ? 100 : clamp((length / 25) * 100, 25, 85);
};

const sentenceLengthScore = (length: number) => {
  if (length === 0) return 0;
  return length >= 8 && length <= 28 ? 100 : clamp(100 - 4 * Math.abs(18 - length), 35, 100);
};

const computeClarityScore = (profile: string, descriptions: string[], allTokens: string[]) => {
  const sentenceLength = mean([profile, ...descriptions].flatMap(splitSentences).map(countTokens));
  const detailedCount = descriptions.filter((description) => countTokens(description) >= 12).length;
  return (
    0.3 * profileLengthScore(countTokens(profile)) +
    0.25 * sentenceLengthScore(sentenceLength) +
    0.2 * Math.max(35, 100 - 7.5 * percentWhere(allTokens, isCliche)) +
    0.25 * rangeScore(detailedCount, clamp(descriptions.length, 1, 2), 8)
  );
};

const countRepeats = (texts: string[]) => texts.length - new Set(texts).size;

const computeRedundancyScore = (skills: string[], allText: string, allTokens: string[]) => {
  const sentences = splitSentences(allText).map(normalizeScoreText);
  const penalty =
    12 * countRepeats(skills.map(normalizeScoreText).filter(Boolean)) +
    18 * countRepeats(sentences.filter((sentence) => sentence.length > 12)) +
    3 * allTokens.filter(isCliche).length;
  return Math.max(0, 100 - penalty);
};
