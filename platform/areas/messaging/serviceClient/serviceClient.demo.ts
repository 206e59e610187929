/*
 * Fills an empty store with a small service desk: two staff accounts with their agent records,
 * three requests of different ages, and one reusable answer. Accounts come first because the later
 * reply, assignment and macro need the ids that addAgent returns. One request is then taken
 * through its whole life, from question to reply to resolution to survey. Dates are offsets from
 * the present, so the requests keep the same age whenever the store is filled.
 */
import { demoPasswordHash } from "@platform/areas/account/people.demo";
import { addUtilisateur } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { inMinutes } from "@platform/core/time";
import type { SystemRole } from "@/core/records/account";
import { addMessage } from "../messagesThreads";
import { agents, permissionsOfRoles } from "./serviceClientAgents";
import { macros } from "./serviceClientMacros";
import { openSurvey } from "./serviceClientSatisfaction";
import { openTicket, tickets } from "./serviceClientTickets";

/** The survey that anybody can open on a fresh platform: /satisfaction/<token>. */
export const demoSurveyToken = "demo-satisfaction".padEnd(64, "-");

/**
 * Counted in minutes, because the offsets below are handed to inMinutes; a day is 1440.
 */
const hour = 60;
const day = 24 * hour;

/** Agents work in an application of their own: their accounts aren't among those to try this one with. */
export const agentEmail = (prenom: string) => `${prenom.toLowerCase()}@service-client.test` as const;

export const serviceClientDemo: DemoData = (store) => {
  // The account must exist before the agent record, which is keyed by its utilisateurId. The role
  // alone opens nothing at the desk: deskPermissionsOf reads the granted list stored here, so it
  // is worked out from the role at once.
  const addAgent = (prenom: string, nom: string, role: Extract<SystemRole, `serviceClient${string}`>) => {
    const person = {
      email: agentEmail(prenom),
      prenom,
      nom,
      telephone: null,
      passwordHash: demoPasswordHash,
      verified: true,
    };
    const { utilisateurId } = addUtilisateur(store, { ...person, accountType: "staff", systemRoles: [role] });
    store(agents).add({ utilisateurId, staffStatus: "active", granted: permissionsOfRoles([role]), invitation: null });
    return utilisateurId;
  };
  const lalao = addAgent("Lalao", "Rajaona", "serviceClientSuperviseur");
  const faly = addAgent("Faly", "Andrianina", "serviceClientConseiller");

  openTicket(store, {
    mailbox: "support",
    externalEmail: "mamy@brevantil.test",
    externalDisplayName: "Mamy Andria",
    subject: "Je ne reçois plus les notifications",
    content: "Bonjour, depuis hier mon téléphone ne sonne plus quand une commande arrive.",
    dateCreation: inMinutes(-hour),
  });
  openTicket(store, {
    mailbox: "contact",
    externalEmail: "direction@lycee-ampitatafika.test",
    externalDisplayName: "Lycée d’Ampitatafika",
    subject: "Un espace pour notre lycée",
    content: "Bonjour, peut-on utiliser Brevantil pour la bibliothèque et la cantine ?",
    dateCreation: inMinutes(-5 * hour),
  });

  // The conversationId ties the next steps together: the reply, the status change and the survey
  // all belong to this request.
  const { conversationId } = openTicket(store, {
    mailbox: "support",
    externalEmail: "tiana@brevantil.test",
    externalDisplayName: "Tiana Rabe",
    subject: "Export des écritures de mai",
    content: "Bonjour, l’export de mai s’arrête au 28. Où sont les trois derniers jours ?",
    dateCreation: inMinutes(-3 * day),
  });
  // Dated 40 minutes after the question: -3 * 1440 + 40 = -4280 minutes from now. The kind
  // matters, since the metrics count only an emailReply as a first answer.
  addMessage(store, conversationId, {
    utilisateurId: faly,
    kind: "emailReply",
    content: "Bonjour Tiana, l’export suit la période choisie : prenez « 1er mai au 31 mai », tout y est.",
    deliveryStatus: "sent",
    dateCreation: inMinutes(-3 * day + 40),
  });
  // The changed ticket is kept, because the survey is opened for the request as it stands once
  // resolved, two hours after it came in.
  const settled = store(tickets).change(conversationId, {
    status: "resolved",
    assignedUtilisateurId: faly,
    tags: ["export"],
    resolvedAt: inMinutes(-3 * day + 2 * hour),
  });
  openSurvey(store, settled, demoSurveyToken);

  // Follows the numbering that readMacroForm gives, with ids from 1 and positions from 0. The
  // words in braces are filled in when the macro is rendered for a request.
  store(macros).add({
    name: "Accusé de réception",
    category: "Accueil",
    scope: "global",
    teamMailbox: null,
    espaceId: null,
    createdByUtilisateurId: lalao,
    variants: [
      {
        macroVariantId: 1,
        position: 0,
        name: "Simple",
        content: "Bonjour {client}, votre demande est bien arrivée. Je reviens vers vous aujourd’hui. {agent}",
        actions: { status: "open", priority: "normal", assignedUtilisateurId: null, tags: [], resolve: false },
      },
    ],
    dateCreation: inMinutes(-90 * day),
    dateModification: inMinutes(-90 * day),
  });
};
