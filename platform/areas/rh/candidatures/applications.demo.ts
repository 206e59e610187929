/*
 * Fills the demo grocery with applications at different stages. For each candidate it creates an
 * account, adds an application to an offer found by title, replays the decisions through
 * moveApplication, and then plans an interview if there is one. Dates are counted back from today,
 * so the demo keeps looking recent. The offers must exist beforehand, and one candidate also joins
 * the Café as an employee.
 */
import { demoPasswordHash } from "@platform/areas/account/people.demo";
import { addUtilisateur } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { daysAgo, inDays } from "@platform/core/time";
import type { JsonValue } from "@/core/records/json";
import type { RhDecisionInput } from "@/modules/rh/records/application";
import { joinEspace } from "../../workspace/members/membres";
import { offers } from "../offres/offers";
import { planInterview } from "./applicationRoutes";
import { addApplication, moveApplication, requireApplication } from "./applications";

/**
 * What one demo candidate is made from: the first fields feed the account and the CV, the others
 * drive the application and what happens to it.
 */
type Candidate = {
  prenom: string;
  nom: string;
  titre: string;
  employeur: string;
  depuis: string;
  competences: string[];
  /**
   * Must equal the title of an offer in the demo grocery, letter for letter.
   */
  offer: string;
  /**
   * How many days ago the application was sent. It should be no smaller than the number of
   * decisions, which each take one day, or the last would fall in the future.
   */
  days: number;
  letter?: string;
  /**
   * In the order they were taken. moveApplication does not check the sequence, so the stages have
   * to follow one another sensibly here.
   */
  decisions?: RhDecisionInput[];
  hasInterview?: true;
  /** Follows the application from there, as a member of another workspace. */
  worksAtCafe?: true;
};

/**
 * Oldest application first, from 88 days ago to 2, because they are stored in this order and the
 * recruiter's list shows the reverse.
 */
const candidates: Candidate[] = [
  {
    prenom: "Lalaina",
    nom: "Randria",
    titre: "Caissière",
    employeur: "Supérette du Lac",
    depuis: "2022",
    competences: ["Tenue de caisse", "Accueil des clients"],
    offer: "Caissière ou caissier",
    days: 88,
    decisions: [
      { status: "shortlisted", note: "Trois ans de caisse, disponible tout de suite." },
      { status: "accepted", note: "Essai concluant un samedi matin." },
    ],
  },
  {
    prenom: "Faniry",
    nom: "Rasolo",
    titre: "Vendeur",
    employeur: "Marché d’Andravoahangy",
    depuis: "2024",
    competences: ["Vente", "Mise en rayon"],
    offer: "Responsable de rayon",
    days: 14,
    decisions: [{ status: "rejected", note: "N’a pas encore encadré d’équipe." }],
  },
  {
    prenom: "Voahirana",
    nom: "Rabemanana",
    titre: "Responsable de salle",
    employeur: "Café Réseau",
    depuis: "2020",
    competences: ["Gestion des stocks", "Encadrement d’équipe", "Négociation"],
    offer: "Responsable de rayon",
    days: 11,
    letter:
      "Je dirige la salle du Café Réseau depuis cinq ans. Je voudrais maintenant travailler dans une épicerie de quartier.",
    decisions: [{ status: "shortlisted", note: "Expérience solide, habite à dix minutes." }],
    hasInterview: true,
    worksAtCafe: true,
  },
  {
    prenom: "Tojo",
    nom: "Andriamihaja",
    titre: "Magasinier",
    employeur: "Entrepôts de Tanjombato",
    depuis: "2021",
    competences: ["Inventaire", "Réception des marchandises"],
    offer: "Responsable de rayon",
    days: 6,
    decisions: [{ status: "shortlisted", note: "Connaît bien la gestion des stocks." }],
  },
  {
    prenom: "Mialy",
    nom: "Rakotondrabe",
    titre: "Employée de rayon",
    employeur: "Supermarché d’Ankadimbahoaka",
    depuis: "2023",
    competences: ["Mise en rayon", "Étiquetage", "Conseil aux clients"],
    offer: "Responsable de rayon",
    days: 2,
    letter: "Votre annonce correspond à ce que je cherche : un rayon à faire vivre et une équipe à former.",
  },
];

export const applicationsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  candidates.forEach((candidate, index) => {
    const { prenom, nom, offer: title, days, letter, decisions = [], hasInterview, worksAtCafe } = candidate;
    const email = `${prenom.toLowerCase()}@exemple.mg`;
    // The index is the last digit, so the first candidate gets +261341200100 and the second
    // +261341200101. An eleventh candidate would make the number one digit longer.
    const phone = `+26134120010${index}`;
    const { utilisateurId } = addUtilisateur(store, {
      prenom,
      nom,
      email,
      telephone: phone,
      passwordHash: demoPasswordHash,
      allowAllContact: false,
    });
    // The application goes through the same function as a real one, so its history opens with
    // "received" on the day it was sent, and a second one from the same account to the same offer
    // would be refused.
    const { id } = addApplication(
      own,
      orRefuse(own(offers).find({ title }), `No offer ${title}`),
      {
        fullName: `${prenom} ${nom}`,
        email,
        phone,
        utilisateurId,
        cv: writeCv(candidate, email),
        letter: letter ? { objet: `Candidature : ${title}`, corps: letter, signatureNom: `${prenom} ${nom}` } : null,
      },
      daysAgo(days),
    );
    // One decision a day, starting the day after the application: sent 88 days ago, it is
    // shortlisted 87 days ago and accepted 86 days ago.
    decisions.forEach(
      ({ status, note }, step) => void moveApplication(own, id, status, note, daysAgo(days - 1 - step)),
    );
    // Comes after the decisions, since an interview needs a shortlisted application. Sent 11 days
    // ago and shortlisted 10 days ago, it gets its interview planned 8 days ago.
    if (hasInterview) planDemoInterview(own, id, days - 3);
    // The account is the same one that applied, so this person is an employee in one workspace and
    // a candidate in another.
    if (worksAtCafe) joinEspace(ownedBy(store, demo.cafe), { utilisateurId, role: "employe" }, daysAgo(300));
  });
};

/**
 * Builds the CV directly in the form the recruiter reads, without passing through freezeContent:
 * the languages are plain names and the single job is marked as current.
 */
const writeCv = ({ prenom, nom, titre, employeur, depuis, competences }: Candidate, email: string): JsonValue => ({
  nom,
  prenom,
  titre,
  email,
  ville: "Antananarivo",
  experiences: [{ titre, lieu: employeur, ville: "Antananarivo", debutAnnee: depuis, finAujourdHui: true }],
  competences,
  langues: [{ nom: "Malgache" }, { nom: "Français" }],
});

/**
 * Loads the application again because planInterview trusts the status of the record it receives,
 * and the one returned when it was added still says "received". The interview itself lies three
 * days ahead, at 07:00 UTC, whatever day it was planned.
 */
const planDemoInterview = (own: Own, id: number, days: number) =>
  planInterview(
    own,
    requireApplication(own, id),
    {
      scheduledAt: `${inDays(3).slice(0, 10)}T07:00:00.000Z`,
      location: "Bureau de l’étage",
      lieuId: demo.boutique,
      notes: "Parler des horaires du samedi.",
    },
    daysAgo(days),
  );
