/*
 * Writes the conversations of the demo: between two people, in a group, with customers by facebook
 * and e-mail, and with an assistant. For each one writeConversation opens the conversation and
 * then adds its lines in the order given, turning ages in minutes into dates. The constants at the
 * end fill in what a message from or to someone outside needs.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import type { Store } from "@platform/core/store";
import { inMinutes } from "@platform/core/time";
import {
  addMessage,
  type Conversation,
  type NewMessage,
  openConversation,
  participantsWithNothingRead,
} from "./messagesThreads";

const { hanta, tiana, mamy, noro, epicerie, cafe } = demo;
/**
 * Ages are counted in minutes, so a day is 1440.
 */
const hour = 60;
const day = 24 * hour;

/** Who wrote, how many minutes ago, and what. */
type Line = [author: number | null, minutesAgo: number, content: string, more?: Partial<NewMessage>];

const writeConversation = (
  store: Store,
  participants: number[],
  conversation: Partial<Conversation>,
  lines: Line[],
) => {
  // The first line dates the conversation, so lines must run from oldest to newest. Without lines
  // it would be opened as of now.
  const { conversationId } = openConversation(store, {
    ...conversation,
    participants: participantsWithNothingRead(...participants),
    dateCreation: inMinutes(-(lines[0]?.[1] ?? 0)),
  });
  // The extra fields are spread last and so win over the author, content and date set here.
  for (const [utilisateurId, minutesAgo, content, more] of lines)
    addMessage(store, conversationId, { utilisateurId, content, dateCreation: inMinutes(-minutesAgo), ...more });
};

/**
 * The order of these calls matters: the tests refer to conversations by number, such as 2 for
 * hanta and mamy, 3 for the group and 5 for the hotel. New ones belong at the end.
 */
export const messagesDemo: DemoData = (store) => {
  // Subtracting makes a line later: 3 * day - 20 is 4300 minutes ago, 20 minutes after the first
  // line at 4320.
  writeConversation(store, [hanta, tiana], {}, [
    [hanta, 3 * day, "Bonjour Tiana, as-tu reçu le relevé de la banque pour juin ?"],
    [tiana, 3 * day - 20, "Oui, je l’ai rapproché ce matin. Il manque seulement la facture du transporteur."],
    [hanta, 3 * day - 25, "Je la demande à Mamy, il l’a signée à la livraison."],
    [tiana, 95, "La facture du transporteur est arrivée : 185 000 Ar. Je la passe en charges de juin ?"],
    [tiana, 90, "Et la TVA est prête à être déclarée, il ne manque que ton accord."],
  ]);
  writeConversation(store, [hanta, mamy], {}, [
    [mamy, day + 2 * hour, "Les 12 sacs de riz sont rangés. Deux étaient percés, je les ai mis de côté."],
    [hanta, day + hour, "Merci Mamy. Prends-les en photo, je les fais remplacer."],
  ]);
  writeConversation(
    store,
    [hanta, mamy, noro, tiana],
    { isGroup: true, title: "Équipe de la boutique", espaceId: epicerie },
    [
      [noro, 2 * day, "Inventaire samedi à 7 h, avant l’ouverture. Qui peut venir ?"],
      [mamy, 2 * day - 12, "Moi."],
      [tiana, 2 * day - 30, "Je passe à 8 h avec les listes."],
      [hanta, 2 * day - 45, "Merci à tous les trois !"],
      [noro, 5 * hour, "C’est noté. J’apporte le café."],
    ],
  );
  // The customer has no account and isn’t a participant. Their lines have null as author and take
  // the name from the spread fields.
  writeConversation(store, [hanta], { channel: "facebook", title: "Voahirana Randria", espaceId: epicerie }, [
    [null, 4 * hour, "Bonjour, vous avez encore de l’huile en bidon de 5 litres ?", voahirana],
    [hanta, 4 * hour - 8, "Bonjour Voahirana, oui : 62 000 Ar le bidon. Je vous en garde un ?", facebookReply],
    [null, 25, "Deux, s’il vous plaît ! Je passe avant 17 h.", voahirana],
  ]);
  writeConversation(store, [hanta], { channel: "email", title: "Hôtel Tanà Fleuri", espaceId: epicerie }, [
    [null, day + 3 * hour, commande, { ...hotel, contentType: "html" }],
    [hanta, day + 2 * hour, "Bonjour, c’est noté : livraison jeudi à 6 h 30. Bonne journée.", emailReply],
  ]);
  // The last question is marked as failed and therefore has no answer after it.
  writeConversation(store, [hanta], { assistant: true, title: "Assistant de Café Réseau", espaceId: cafe }, [
    [hanta, 6 * day, "Quels films pour enfants avez-vous en français ?", { deliveryStatus: "sent" }],
    [null, 6 * day - 1, "Le catalogue en propose plusieurs. Cherchez le genre « Famille ».", { kind: "assistant" }],
    [hanta, 6 * day - 3, "Et des documentaires sur Madagascar ?", { deliveryStatus: "failed" }],
  ]);
};

/**
 * These constants stand below messagesDemo but are read only when it is called, after the module
 * has loaded. Calling it while the module loads would throw.
 */
const voahirana = {
  kind: "facebookInbound",
  externalDisplayName: "Voahirana Randria",
  deliveryStatus: "received",
} as const;
const facebookReply = { kind: "facebookReply", deliveryStatus: "sent" } as const;

const hotel = {
  kind: "emailInbound",
  externalEmail: "achats@tana-fleuri.test",
  externalDisplayName: "Hôtel Tanà Fleuri",
  deliveryStatus: "received",
} as const;
const emailReply = { kind: "emailReply", deliveryStatus: "sent" } as const;
/**
 * This text is markup, which is why its line also sets contentType to "html".
 */
const commande =
  "<p>Bonjour,</p><p>Pour jeudi, pouvez-vous livrer :</p><ul><li>25 kg de riz blanc</li><li>10 kg de sucre</li></ul><p>Merci, <b>Lalaina</b></p>";
