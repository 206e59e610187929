import { clamp } from "@/core/values/clamp";
import type { Cv } from "@/documents/records/cv";
import { analyzeCvSemantics } from "./analyzeCvSemantics";
import { sum } from "./measures";
import {
  byPercent,
  type Criterion,
  careerCriteria,
  coherenceCriteria,
  presentationCriteria,
  skillCriteria,
} from "./structuralCriteria";

export type CvScoreGroupResult = {
  label: string;
  infos: string;
  score: number;
  max: number;
  pct: number;
  color: string;
};

export type CvScoreResult = { groups: CvScoreGroupResult[]; overall: number };

export const cvScoreGroups = [
  { key: "presentation", label: "Présentation", infos: "Identité, contact, titre, photo et résumé professionnel." },
  { key: "parcours", label: "Parcours", infos: "Expériences, diplômes, formations, certificats et descriptions." },
  { key: "competences", label: "Savoir-faire", infos: "Compétences, langues, qualités et centres d’intérêt." },
  {
    key: "semantic",
    label: "Analyse sémantique",
    infos: "Alignement métier, mots-clés ATS, impact mesurable et redondances.",
  },
  { key: "coherence", label: "Cohérence", infos: "Dates, lisibilité, personnalisation du modèle et structure du CV." },
] as const;

export const scoreColor = (pct: number) => {
  if (pct < 45) return "var(--danger)";
  return pct < 75 ? "var(--warning)" : "var(--success)";
};

const toPercent = (score: number, max: number) => (max === 0 ? 0 : Math.round((score / max) * 100));

const rateGroup = (label: string, infos: string, criteria: Criterion[]): CvScoreGroupResult => {
  const score = sum(criteria.map(({ points, max }) => clamp(points, 0, max)));
  const max = sum(criteria.map(({ max }) => max));
  const pct = toPercent(score, max);
  return { label, infos, score, max, pct, color: scoreColor(pct) };
};

/** Rates a normalised CV out of 100, and each of its five groups of criteria. */
export const computeCvScore = (cv?: Cv | null): CvScoreResult => {
  if (!cv?.content) return { groups: cvScoreGroups.map(({ label, infos }) => rateGroup(label, infos, [])), overall: 0 };

  const analysis = analyzeCvSemantics(cv);
  const criteria = {
    presentation: presentationCriteria(cv),
    parcours: careerCriteria(cv),
    competences: skillCriteria(cv),
    semantic: [
      byPercent(16, analysis.alignmentScore),
      byPercent(12, analysis.impactScore),
      byPercent(10, analysis.atsScore),
      byPercent(8, analysis.clarityScore),
      byPercent(4, analysis.redundancyScore),
    ],
    coherence: coherenceCriteria(cv),
  };
  const domain = `Domaine détecté : ${analysis.inferredDomainLabel} (${analysis.domainConfidence}%).`;
  const groups = cvScoreGroups.map(({ key, label, infos }) =>
    rateGroup(label, key === "semantic" ? `${infos} ${domain}` : infos, criteria[key]),
  );
  return { groups, overall: toPercent(sum(groups.map(({ score }) => score)), sum(groups.map(({ max }) => max))) };
};
