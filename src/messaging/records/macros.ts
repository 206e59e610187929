/*
 * Checks macros, the orders they can refer to, and the results of rendering, applying or deleting
 * one. The schema for actions is shared: a variant, a rendered macro and an applied macro carry
 * the same five members. A macro also has a second schema, which ties its scope to its owner and
 * is checked before the members one by one, so a scope that disagrees is reported ahead of, say,
 * an empty name.
 */
import * as v from "valibot";
import { answerParser, count, exactObject, filledText, filledTextOrNull } from "@/core/records/answers";
import { optionalId, recordId } from "@/core/records/inputs";
import { mailboxes } from "./mailboxes";
import { invalidMessages } from "./messages";
import { macroScopes, tagsSchema, ticketConversationSchema, ticketPriorities, ticketStatuses } from "./serviceClient";

/** The changes that a macro makes to the ticket. */
export const macroActionsSchema = exactObject({
  status: v.nullable(v.picklist(ticketStatuses)),
  priority: v.nullable(v.picklist(ticketPriorities)),
  assignedUtilisateurId: optionalId,
  tags: tagsSchema,
  resolve: v.boolean(),
});
export type MacroActions = v.InferOutput<typeof macroActionsSchema>;

/**
 * Spread into the macro's members and into the schema checked before them, so the scope rules
 * compare values that are already valid. `team` needs a mailbox and no espace, `espace` needs both
 * espace members and no mailbox, and `personal` and `global` need all three to be null. A fault in
 * either espace member is placed at `espaceId`.
 */
const scopeEntries = {
  scope: v.picklist(macroScopes),
  teamMailbox: v.nullable(v.picklist(mailboxes)),
  espaceId: optionalId,
  espaceName: filledTextOrNull,
};

/** A canned reply, with its variants. */
const macroSchema = exactObject(
  {
    macroId: recordId(),
    name: filledText,
    category: filledText,
    ...scopeEntries,
    createdByUtilisateurId: recordId(),
    createdByDisplayName: filledText,
    canEdit: v.boolean(),
    variants: v.array(
      exactObject({
        macroVariantId: recordId(),
        name: filledText,
        content: filledText,
        position: count,
        actions: macroActionsSchema,
      }),
    ),
    dateCreation: filledText,
    dateModification: filledText,
  },
  v.pipe(
    v.looseObject({ variants: v.pipe(v.array(v.unknown()), v.nonEmpty()), ...scopeEntries }),
    v.forward(
      v.check(({ scope, teamMailbox }) => (scope === "team") === (teamMailbox !== null)),
      ["teamMailbox"],
    ),
    v.forward(
      v.check(({ scope, espaceId, espaceName }) =>
        [espaceId, espaceName].every((part) => (scope === "espace") === (part !== null)),
      ),
      ["espaceId"],
    ),
  ),
);
export type Macro = v.InferOutput<typeof macroSchema>;
export const parseMacro = answerParser(macroSchema, invalidMessages);
/**
 * One bad macro refuses the whole list, and the path gives its index: an empty variant list in the
 * first one fails at `data[0].variants`.
 */
export const parseMacros = answerParser(v.array(macroSchema), invalidMessages);

/** The orders that a macro can refer to. */
const macroContextSchema = exactObject({
  orders: v.array(
    exactObject({ orderId: recordId(), number: filledText, espaceId: recordId(), espaceName: filledText }),
  ),
});
export type MacroContext = v.InferOutput<typeof macroContextSchema>;
/**
 * An empty `orders` list passes, unlike a macro's `variants`.
 */
export const parseMacroContext = answerParser(macroContextSchema, invalidMessages);

/** A macro rendered for one ticket. */
export const parseRenderedMacro = answerParser(
  exactObject({
    macroId: recordId(),
    macroVariantId: recordId(),
    content: filledText,
    actions: macroActionsSchema,
  }),
  invalidMessages,
);

/** The ticket after the actions. */
export const parseMacroApplication = answerParser(
  exactObject({ conversation: ticketConversationSchema, appliedActions: macroActionsSchema }),
  invalidMessages,
);

/**
 * Only `true` passes, so an answer with `deleted: false` throws instead of being returned.
 */
export const parseMacroDeleted = answerParser(exactObject({ deleted: v.literal(true) }), invalidMessages);
