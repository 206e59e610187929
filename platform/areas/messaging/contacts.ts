/*
 * Lets people find each other, ask for contact and answer, with the stored requests as the only
 * state. listRelations turns those rows into the other person as seen by the caller; the contact
 * lists, the search, the check for an open request and requireContact all build on it. The two
 * sets of routes meet in askForContact and answerRequest, which change the row first and then have
 * tellRequest spread the news. What a caller sees of the person asked, real e-mail or publicName,
 * depends on whether the request is accepted.
 */
import { espaces, membres, personName, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { choice, flag } from "@platform/core/http/inputs";
import { pageOf } from "@platform/core/http/paging";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { type UserCaller, userScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { inDays, now } from "@platform/core/time";
import * as v from "valibot";
import { optionalText, parseInput, recordId } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import { searchRows } from "@/core/values/searchRows";
import type { CommunicationsInvitation } from "@/messaging/records/communications";
import { type ContactRequest, contactRequestStatuses } from "@/messaging/records/messages";
import { notify } from "./notifications";

/** That one person asked another for contact, and what came of it. Two people are in contact by an accepted request. */
type StoredRequest = Pick<
  ContactRequest,
  | "demandeContactId"
  | "demandeurUtilisateurId"
  | "cibleUtilisateurId"
  | "status"
  | "message"
  | "dateCreation"
  | "respondedAt"
>;
export const contactRequests = collection<StoredRequest>()("contactRequests", "demandeContactId");

/** Who has refused isn’t asked again sooner by the same person. */
const daysAfterRefusal = 7;

/**
 * A status must be given, while box may be left out and then counts as "in".
 */
const requestsQuery = v.object({ box: v.optional(choice(["in", "out"])), status: choice(contactRequestStatuses) });
const requestInput = v.object({ cibleUtilisateurId: recordId(), message: optionalText(1000) });
const invitationInput = v.object({ recipientId: recordId() });
const answerInput = v.object({ accept: flag });

/** Finding people, asking them for contact, and answering; the conversations' screen has routes of its own for it. */
export const contacts: Area = ({ get, post }) => {
  // A contact dates from the answer, with the day of asking as a fallback. Empty texts go out as
  // null, since || also replaces "".
  get("/api/messages/contacts", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    listRelations(store, utilisateurId)
      .filter(({ request }) => request.status === "accepted")
      .map(({ person, request }) => ({
        utilisateurId: person.utilisateurId,
        verified: person.verified,
        contactType: "utilisateur",
        dateCreation: request.respondedAt ?? request.dateCreation,
        email: person.email,
        nom: personName(person),
        telephone: person.telephone || null,
        adresse: person.adresse || null,
        prenom: person.prenom || null,
        nomPersonne: person.nom || null,
        photoProfil: person.photo,
      })),
  );
  // Paging comes before the mapping, so the workspace of a person is looked up only for those on
  // the page.
  get("/api/messages/contacts/search", userScope, ({ store, utilisateur, query }) =>
    pageOf(searchPeople(store, utilisateur, query.q), query, 20).items.map((person) => ({
      contactType: "utilisateur",
      utilisateurId: person.utilisateurId,
      verified: person.verified,
      nom: publicName(person),
      sousDomaine: ownSubdomain(store, person),
    })),
  );

  get("/api/messages/contacts/demandes", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    const { box, status } = parseInput(requestsQuery, query);
    // Anything but "out", a missing box included, lists what the caller was asked. Either way the
    // caller’s own id is part of the filter, which keeps requests between others out of the
    // answer.
    const side = box === "out" ? "demandeurUtilisateurId" : "cibleUtilisateurId";
    return store(contactRequests)
      .where({ [side]: utilisateurId, status })
      .reverse()
      .map((request) => toContactRequest(store, request));
  });
  post("/api/messages/contacts/demandes", userScope, (context) =>
    toContactRequest(context.store, askForContact(context, parseInput(requestInput, context.body))),
  );
  post("/api/messages/contacts/demandes/:id/reponse", userScope, (context) =>
    toContactRequest(context.store, answerRequest(context)),
  );

  get("/api/messages/communications/contacts", userScope, ({ store, utilisateur, query }) =>
    searchPeople(store, utilisateur, query.q).map((person) => ({
      utilisateurId: person.utilisateurId,
      nom: publicName(person),
      verified: person.verified,
    })),
  );
  // listRelations yields pending and accepted requests only, so what isn’t accepted here is
  // pending, and a refused request vanishes from both people’s lists.
  get("/api/messages/communications/invitations", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    listRelations(store, utilisateurId).map(
      ({ person, request }): CommunicationsInvitation => ({
        id: request.demandeContactId,
        utilisateurId: person.utilisateurId,
        nom: request.status === "accepted" ? personName(person) : publicName(person),
        incoming: request.cibleUtilisateurId === utilisateurId,
        status: request.status === "accepted" ? "accepted" : "pending",
      }),
    ),
  );
  // This route takes no text, so the message is null and the notification falls back on its stock
  // sentence.
  post("/api/messages/communications/invitations", userScope, (context) => {
    const { recipientId } = parseInput(invitationInput, context.body);
    askForContact(context, { cibleUtilisateurId: recipientId, message: null });
  });
  post("/api/messages/communications/invitations/:id", userScope, (context) => {
    answerRequest(context);
  });
};

/** Whom the person is in contact with, has asked or was asked by. */
export const listRelations = (store: Store, utilisateurId: number) =>
  store(contactRequests)
    .where(({ status }) => status === "pending" || status === "accepted")
    .flatMap((request) => {
      const { demandeurUtilisateurId, cibleUtilisateurId } = request;
      // The request counts from both sides. With 5 asking 1, person 1 gets 5, person 5 gets 1, and
      // person 3 gets nothing.
      if (demandeurUtilisateurId !== utilisateurId && cibleUtilisateurId !== utilisateurId) return [];
      const otherId = demandeurUtilisateurId === utilisateurId ? cibleUtilisateurId : demandeurUtilisateurId;
      const person = store(utilisateurs).get(otherId);
      // A request whose other person is no longer stored is dropped, so that one missing account
      // doesn’t break the whole list.
      return person ? [{ request, person }] : [];
    });

/**
 * Finds the open or accepted request in either direction. A refused one gives undefined, as if the
 * two had never met.
 */
const relationBetween = (store: Store, utilisateurId: number, otherId: number) =>
  listRelations(store, utilisateurId).find(({ person }) => person.utilisateurId === otherId);

/**
 * Throws instead of answering false, so callers just call it before they go on. A pending request
 * isn’t enough, and who asked whom makes no difference.
 */
export const requireContact = (store: Store, utilisateurId: number, otherId: number) => {
  if (relationBetween(store, utilisateurId, otherId)?.request.status !== "accepted")
    throw new Refusal(403, "forbidden", "Cette personne n’est pas encore dans vos contacts.");
};

/** People by name, by workspace, or by their whole e-mail address: a part of one would let others be guessed. */
const searchPeople = (store: Store, { utilisateurId }: Utilisateur, q = "") => {
  // A blank search finds nobody; without this line it would go on to the whole directory.
  if (!q.trim()) return [];
  // Those who take no new requests stay hidden, except from people who already have a pending or
  // accepted request with them. The relation is looked up last because it goes through the
  // requests for each person.
  const people = store(utilisateurs).where(
    (person) =>
      person.utilisateurId !== utilisateurId &&
      person.statut === "active" &&
      person.accountType === "customer" &&
      (person.allowAllContact || relationBetween(store, utilisateurId, person.utilisateurId) !== undefined),
  );
  const named = searchRows(people, q, (person) => [person.prenom, person.nom, ownSubdomain(store, person)]);
  // Filtering people again keeps their order and lists a person once even if both name and address
  // match. The query is trimmed and put in lower case, the stored address is not, so this counts
  // on addresses being stored in lower case.
  return people.filter((person) => named.includes(person) || person.email === q.trim().toLowerCase());
};

/**
 * Gives the workspace of the first active ownership found, looking beyond the current workspace.
 * Without such an ownership, or without its workspace, the result is null.
 */
const ownSubdomain = (store: Store, { utilisateurId }: Utilisateur) => {
  const owned = store.acrossEspaces(membres).find({ utilisateurId, role: "proprietaire", status: "active" });
  return (owned && store(espaces).get(owned.espaceId)?.sousDomaine) ?? null;
};

/** For those who aren’t their contacts yet, and don’t get to know their e-mail. */
const publicName = (person: Utilisateur) => personName({ ...person, email: "Utilisateur" });

/**
 * The views differ by side: the asker’s e-mail is shown from the start, that of the person asked
 * only after acceptance. Until then cibleEmail carries the public name, for instance "Noro
 * Razafy". Both accounts must exist, or findPerson refuses.
 */
const toContactRequest = (store: Store, request: StoredRequest): ContactRequest => {
  const demandeur = findPerson(store, request.demandeurUtilisateurId);
  const cible = findPerson(store, request.cibleUtilisateurId);
  const isAccepted = request.status === "accepted";
  return {
    ...request,
    demandeurVerified: demandeur.verified,
    demandeurEmail: demandeur.email,
    demandeurLabel: personName(demandeur),
    cibleVerified: cible.verified,
    cibleEmail: isAccepted ? cible.email : publicName(cible),
    cibleLabel: isAccepted ? personName(cible) : publicName(cible),
  };
};

const findPerson = (store: Store, utilisateurId: number) =>
  store(utilisateurs).require(utilisateurId, "Cette personne n’existe pas.");

type Asking = RouteContext & UserCaller;

/**
 * The order of the checks decides which refusal is heard. An existing contact or open request is
 * named first, in whichever direction it was made, then a recent refusal, and only then that the
 * person takes no requests.
 */
const askForContact = (context: Asking, { cibleUtilisateurId, message }: v.InferOutput<typeof requestInput>) => {
  const { store, utilisateur } = context;
  const { utilisateurId } = utilisateur;
  const cible = findPerson(store, cibleUtilisateurId);
  if (cible.utilisateurId === utilisateurId) throw invalidField("cibleUtilisateurId", "Choisissez une autre personne.");
  const relation = relationBetween(store, utilisateurId, cible.utilisateurId);
  if (relation?.request.status === "accepted")
    throw new Refusal(409, "conflict", "Cette personne est déjà dans vos contacts.");
  if (relation) throw new Refusal(409, "conflict", "Une demande attend déjà une réponse entre vous.");
  // Only refusals by this person of this asker count, so the one who refused may ask in turn. A
  // refusal of 3 days ago lies after the limit of 7 days back and blocks; one of 8 days ago
  // doesn’t.
  const hasRefused = store(contactRequests).find(
    ({ status, respondedAt, ...request }) =>
      request.demandeurUtilisateurId === utilisateurId &&
      request.cibleUtilisateurId === cible.utilisateurId &&
      status === "rejected" &&
      respondedAt !== null &&
      respondedAt > inDays(-daysAfterRefusal),
  );
  if (hasRefused)
    throw new Refusal(
      409,
      "conflict",
      "Cette personne a refusé votre demande. Attendez une semaine avant la suivante.",
    );
  if (!cible.allowAllContact)
    throw new Refusal(403, "forbidden", "Cette personne n’accepte pas de nouvelles demandes de contact.");

  const request = store(contactRequests).add({
    demandeurUtilisateurId: utilisateurId,
    cibleUtilisateurId: cible.utilisateurId,
    status: "pending",
    message,
    dateCreation: now(),
    respondedAt: null,
  });
  // Comes after the row is stored, because the event and the notification both carry its
  // demandeContactId.
  tellRequest(context, request, cible.utilisateurId, {
    typeCode: "contactRequestReceived",
    titre: "Demande de contact",
    message: request.message ?? "souhaite échanger avec vous.",
  });
  return request;
};

/**
 * The keys are the very statuses answerRequest stores, so the status picks its own news.
 */
const answers = {
  accepted: { typeCode: "contactRequestAccepted", titre: "Demande de contact acceptée" },
  rejected: { typeCode: "contactRequestRejected", titre: "Demande de contact refusée" },
};

/**
 * One lookup checks the id, that the caller is the one asked, and that the request still waits. An
 * id that can’t be parsed, someone else’s request, one’s own and an answered one thus all end in
 * the same refusal, and a second answer can’t overturn the first.
 */
const answerRequest = (context: Asking) => {
  const { store, utilisateur, params, body } = context;
  const { demandeContactId, demandeurUtilisateurId } = orRefuse(
    store(contactRequests).find({
      demandeContactId: parseId(params.id) ?? 0,
      cibleUtilisateurId: utilisateur.utilisateurId,
      status: "pending",
    }),
    "Cette demande n’attend plus de réponse.",
  );
  const status = parseInput(answerInput, body).accept ? "accepted" : "rejected";
  const answered = store(contactRequests).change(demandeContactId, { status, respondedAt: now() });
  tellRequest(context, answered, demandeurUtilisateurId, { ...answers[status], message: null });
  return answered;
};

/** Both screens follow, and the other person hears of it. */
const tellRequest = (
  context: Asking,
  { demandeContactId, demandeurUtilisateurId, cibleUtilisateurId }: StoredRequest,
  recipientId: number,
  news: { typeCode: string; titre: string; message: string | null },
) => {
  const { nom, prenom, photo } = context.utilisateur;
  // The event goes to the acting person too, so their other open windows keep up; the notification
  // goes to recipientId alone.
  for (const utilisateurId of [demandeurUtilisateurId, cibleUtilisateurId])
    context.realtime.toUser(utilisateurId, "contact:changed", { demandeContactId });
  // The sender is whoever acts: the asker for a new request, the one asked for an answer. Their
  // e-mail isn’t passed along.
  notify(context, recipientId, {
    ...news,
    data: {
      sender: { nom, prenom, photoProfil: photo },
      requestId: demandeContactId,
      route: "/espace/messages/demandes-contacts",
    },
  });
};
