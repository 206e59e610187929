import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import type { RhEvaluationInput, RhLeaveDecisionInput } from "@/modules/rh/records/followUp";
import { employees } from "../employes/employees";
import { addEvaluation } from "./evaluations";
import { decideLeave, requestLeave } from "./leaves";

/** The leave and the evaluations of the grocery’s staff. */
export const followUpDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  for (const leave of demoLeaves) addLeave(own, leave);
  for (const { fullName, days, ...evaluation } of demoEvaluations) {
    const employee = own(employees).find({ fullName });
    if (employee) addEvaluation(own, { employeeId: employee.id, ...evaluation }, daysAgo(days));
  }
};

/** Negative days lie ahead. */
type DemoLeave = {
  by: number;
  from: number;
  to: number;
  reason: string;
  decision?: [isApproved: boolean, note: string];
};

const demoLeaves: DemoLeave[] = [
  {
    by: demo.noro,
    from: 96,
    to: 85,
    reason: "Congé annuel, en famille à Antsirabe.",
    decision: [true, "Accordé. Hanta tient la boutique."],
  },
  {
    by: demo.mamy,
    from: 61,
    to: 59,
    reason: "Mariage de ma sœur à Fianarantsoa.",
    decision: [true, "Accordé, avec toutes nos félicitations."],
  },
  {
    by: demo.mamy,
    from: 24,
    to: 20,
    reason: "Quelques jours de repos.",
    decision: [false, "L’inventaire tombe cette semaine-là : proposez une autre date."],
  },
  { by: demo.mamy, from: -18, to: -22, reason: "Les jours de repos reportés après l’inventaire." },
  { by: demo.noro, from: -40, to: -51, reason: "Congé annuel." },
];

const addLeave = (own: Own, { by, from, to, reason, decision }: DemoLeave) => {
  const [startsOn, endsOn] = [daysAgo(from).slice(0, 10), daysAgo(to).slice(0, 10)];
  const leave = requestLeave(own, by, { startsOn, endsOn, reason });
  if (!decision) return;
  const [isApproved, note] = decision;
  const answer: RhLeaveDecisionInput = isApproved
    ? { status: "approved", note, recordedStartsOn: startsOn, recordedEndsOn: endsOn }
    : { status: "rejected", note, recordedStartsOn: null, recordedEndsOn: null };
  decideLeave(own, leave, answer);
};

const demoEvaluations: (Omit<RhEvaluationInput, "employeeId"> & { fullName: string; days: number })[] = [
  {
    fullName: "Haja Rakotozafy",
    days: 150,
    period: "Premier semestre",
    assessment:
      "Les réceptions sont contrôlées le jour même et le rangement du dépôt a beaucoup progressé.\nLes écarts de stock restent à expliquer plus vite.",
    objectives: "Compter un rayon chaque semaine.\nSignaler tout écart le jour où il est constaté.",
  },
  {
    fullName: "Bodo Ralambo",
    days: 75,
    period: "Entretien annuel",
    assessment: "Caisse toujours juste, accueil apprécié des habitués. Forme très bien les nouveaux.",
    objectives: "Prendre en charge les ouvertures du samedi.",
  },
  {
    fullName: "Rivo Andrianina",
    days: 30,
    period: "Fin de période d’essai",
    assessment: "À l’aise en caisse après six mois. Doit encore apprendre à traiter les retours sans aide.",
    objectives: "Traiter seul les retours et les avoirs d’ici trois mois.",
  },
];
