/*
 * Keeps the desk's reusable answers and applies them to requests. A macro holds one or more
 * wordings, the variants, each with text and a set of actions. Rendering returns the text filled
 * in for a request and changes nothing; applying the actions is a separate call that needs a
 * stronger permission. Reads and writes both return macros through toMacro, which adds what
 * depends on the reader or on other records.
 */
import { espaces, personName, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import type { UserCaller } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput, recordId, requiredText } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import { searchRows } from "@/core/values/searchRows";
import { type Macro, type MacroActions, type MacroContext, macroActionsSchema } from "@/messaging/records/macros";
import { mailboxes } from "@/messaging/records/mailboxes";
import { macroScopes, statusesOf } from "@/messaging/records/serviceClient";
import { deskRolesOf, deskScope } from "./serviceClientAgents";
import { findTicket } from "./serviceClientDesk";
import { changeTicketStatus, settledStatusOf } from "./serviceClientSatisfaction";
import { type Ticket, tickets, toTicketConversation } from "./serviceClientTickets";

/**
 * The three omitted members are worked out by toMacro on each reading: names can change, and
 * canEdit differs from one reader to another.
 */
type StoredMacro = Omit<Macro, "espaceName" | "createdByDisplayName" | "canEdit">;
export const macros = collection<StoredMacro>()("deskMacros", "macroId");

const desk = "/api/messages/service-client";
const variantPath = `${desk}/macros/:id/variants/:variantId`;

/**
 * Null means "leave as it is", so these actions keep a ticket unchanged. They stand in when a
 * variant is sent without actions or with null.
 */
const noActions: MacroActions = { status: null, priority: null, assignedUtilisateurId: null, tags: [], resolve: false };
const variantInput = v.object({
  name: requiredText(200),
  content: requiredText(20_000),
  actions: v.nullish(macroActionsSchema, noActions),
});
/**
 * The mailbox and the workspace are optional here, since whether they are required depends on the
 * scope; readMacroForm checks that.
 */
const macroInput = v.object({
  scope: choice(macroScopes),
  name: requiredText(200),
  category: requiredText(200),
  teamMailbox: v.nullish(choice(mailboxes), null),
  espaceId: v.nullish(recordId(), null),
  variants: v.pipe(v.array(variantInput), v.nonEmpty("Écrivez au moins une formulation.")),
});
const ticketInput = v.object({ conversationId: recordId() });

/** Answers that the desk gives often. */
export const serviceClientMacros: Area = ({ get, post, put, remove }) => {
  get(`${desk}/macros`, deskScope, ({ store, utilisateur, query }) => {
    // A personal macro is listed for its author only, even when a supervisor asks.
    const visible = store(macros)
      .where((macro) => macro.scope !== "personal" || macro.createdByUtilisateurId === utilisateur.utilisateurId)
      .filter(({ scope }) => query.scope === undefined || query.scope === scope);
    return searchRows(visible, query.search, ({ name, category }) => [name, category]).map((macro) =>
      toMacro(store, macro, utilisateur),
    );
  });
  post(`${desk}/macros`, deskScope, ({ store, utilisateur, body }) => {
    const { utilisateurId } = utilisateur;
    const macro = { ...readMacroForm(store, body), createdByUtilisateurId: utilisateurId };
    return toMacro(store, store(macros).add({ ...macro, dateCreation: now(), dateModification: now() }), utilisateur);
  });
  put(`${desk}/macros/:id`, deskScope, (context) => {
    const { store, utilisateur, body } = context;
    // Comes before the form is read, so somebody who may not edit is refused whatever they sent.
    const { macroId } = findEditable(context);
    // The author and the creation date are not among the changes, so they survive an edit by a
    // supervisor. The variants are replaced as a whole.
    const changes = { ...readMacroForm(store, body), dateModification: now() };
    return toMacro(store, store(macros).change(macroId, changes), utilisateur);
  });
  remove(`${desk}/macros/:id`, deskScope, (context) => {
    context.store(macros).remove(findEditable(context).macroId);
    return { deleted: true };
  });

  get(`${desk}/conversations/:id/macro-context`, deskScope, (context): MacroContext => {
    // Called for its refusals alone: an unknown request or a missing permission ends here.
    findTicket(context, "read");
    // No order of a workspace is linked to a request yet.
    return { orders: [] };
  });
  post(`${variantPath}/render`, deskScope, (context) => {
    const { macroId, variant } = findVariant(context);
    const { macroVariantId, actions } = variant;
    // The path names the macro and the variant, so the request comes from the body. Preparing an
    // answer asks for the right to reply.
    const ticket = findTicket(context, "reply", parseInput(ticketInput, context.body).conversationId);
    return { macroId, macroVariantId, actions, content: writeFor(variant.content, ticket, context.utilisateur) };
  });
  post(`${variantPath}/actions`, deskScope, (context) => {
    const { actions } = findVariant(context).variant;
    // Needs the right to manage, whatever the actions are, since they can change status, priority,
    // assignee and tags.
    const ticket = findTicket(context, "manage", parseInput(ticketInput, context.body).conversationId);
    const conversation = toTicketConversation(context.store, applyActions(context, ticket, actions));
    // These are the actions as stored in the variant, including those that made no difference to
    // this ticket.
    return { conversation, appliedActions: actions };
  });
};

/**
 * Authors may edit their own macros and supervisors those of others. Being systemAdmin alone gives
 * no right here.
 */
const canEdit = ({ createdByUtilisateurId }: StoredMacro, utilisateur: Utilisateur) =>
  createdByUtilisateurId === utilisateur.utilisateurId || deskRolesOf(utilisateur).includes("serviceClientSuperviseur");

/**
 * Copes with records that are gone: a missing author or workspace gets a placeholder text. A macro
 * without a workspace has null for its name, which keeps the two cases apart.
 */
const toMacro = (store: Store, macro: StoredMacro, utilisateur: Utilisateur): Macro => {
  const author = store(utilisateurs).get(macro.createdByUtilisateurId);
  return {
    ...macro,
    espaceName: macro.espaceId === null ? null : (store(espaces).get(macro.espaceId)?.nom ?? "Espace fermé"),
    createdByDisplayName: author ? personName(author) : "Compte supprimé",
    canEdit: canEdit(macro, utilisateur),
  };
};

const findMacro = (store: Store, id: string | undefined) =>
  store(macros).require(id, "Cette réponse type n’existe plus.");

const findEditable = ({ store, params, utilisateur }: RouteContext & UserCaller) => {
  const macro = findMacro(store, params.id);
  if (!canEdit(macro, utilisateur))
    throw new Refusal(403, "forbidden", "Seuls son auteur et les superviseurs changent cette réponse type.");
  return macro;
};

const findVariant = ({ store, params }: RouteContext) => {
  const { macroId, variants } = findMacro(store, params.id);
  // The id in the path is text, hence parseId. Variant ids are unique within one macro only, so
  // the macro must be found first.
  const variant = variants.find(({ macroVariantId }) => macroVariantId === parseId(params.variantId));
  return { macroId, variant: orRefuse(variant, "Cette réponse type n’a plus cette formulation.") };
};

/**
 * Checks what the schema can't: a team macro needs a mailbox, and one for a workspace needs a
 * workspace that exists.
 */
const readMacroForm = (store: Store, body: unknown) => {
  const { teamMailbox, espaceId, variants, ...macro } = parseInput(macroInput, body);
  if (macro.scope === "team" && !teamMailbox) throw invalidField("teamMailbox", "Choisissez une valeur de la liste.");
  if (macro.scope === "espace" && !store(espaces).get(espaceId))
    throw invalidField("espaceId", "Choisissez un espace.");
  // Values that the scope doesn't use are reset to null, so switching from team to global leaves
  // no mailbox behind. Variants are numbered afresh by their order: if the first of three is
  // dropped, the others, once 2 and 3, become 1 and 2. A variant id therefore holds only until the
  // next save.
  return {
    ...macro,
    teamMailbox: macro.scope === "team" ? teamMailbox : null,
    espaceId: macro.scope === "espace" ? espaceId : null,
    variants: variants.map((variant, position) => ({ ...variant, macroVariantId: position + 1, position })),
  };
};

/**
 * Fills in each occurrence and leaves other words in braces as they are. A customer without a
 * display name is addressed by e-mail address.
 */
const writeFor = (content: string, { externalDisplayName, externalEmail }: Ticket, agent: Utilisateur) =>
  content.replaceAll("{client}", externalDisplayName ?? externalEmail).replaceAll("{agent}", personName(agent));

const applyActions = (context: RouteContext, ticket: Ticket, actions: MacroActions) => {
  const { priority, assignedUtilisateurId, tags, resolve } = actions;
  // Resolving wins over a status: with resolve true and status "open" the ticket still gets its
  // settled status. With neither, it keeps the one it has.
  const status = resolve ? settledStatusOf(ticket) : (actions.status ?? ticket.status);
  // Checked before anything is written, so a refusal leaves priority, assignee and tags untouched.
  if (!statusesOf[ticket.mailbox].includes(status))
    throw new Refusal(409, "invalidState", "Cette demande ne peut pas prendre cet état.");
  // Null keeps the present value, so a macro can't take an assignee away. Tags are only added,
  // without duplicates: ["export"] with ["export", "mai"] becomes ["export", "mai"].
  const changed = context.store(tickets).change(ticket.conversationId, {
    priority: priority ?? ticket.priority,
    assignedUtilisateurId: assignedUtilisateurId ?? ticket.assignedUtilisateurId,
    tags: [...new Set([...ticket.tags, ...tags])],
  });
  // Receives the changed ticket, not the one loaded earlier, which still has the old priority,
  // assignee and tags.
  return changeTicketStatus(context, changed, status);
};
