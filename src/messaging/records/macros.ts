import {
  apiDataError,
  field,
  listOf,
  oneOf,
  oneOfOrNull,
  readBoolean,
  readNonEmptyString,
  readNonNegativeInteger,
  readNullablePositiveInteger,
  readPositiveInteger,
  readRecord,
  readTrue,
  requireArray,
} from "@/core/records/checks";
import { messagesReader, readNullableText, readRecordUnder } from "./contract";
import { mailboxes } from "./mailboxes";
import { macroScopes, readTags, readTicketConversation, ticketPriorities, ticketStatuses } from "./serviceClient";

/** The changes that a macro makes to the ticket. */
export const readMacroActions = (value: unknown, path: string) =>
  readRecord(value, path, {
    status: oneOfOrNull(ticketStatuses),
    priority: oneOfOrNull(ticketPriorities),
    assignedUtilisateurId: readNullablePositiveInteger,
    tags: readTags,
    resolve: readBoolean,
  });
export type MacroActions = ReturnType<typeof readMacroActions>;

const readMacroVariant = (value: unknown, path: string) =>
  readRecord(value, path, {
    macroVariantId: readPositiveInteger,
    name: readNonEmptyString,
    content: readNonEmptyString,
    position: readNonNegativeInteger,
    actions: field(readMacroActions),
  });

const checkMacro = (macro: Record<string, unknown>, path: string) => {
  if (requireArray(macro.variants, `${path}.variants`).length === 0) throw apiDataError(`${path}.variants`);
  const scope = oneOf(macroScopes)(macro, "scope", path);
  const teamMailbox = oneOfOrNull(mailboxes)(macro, "teamMailbox", path);
  const espaceId = readNullablePositiveInteger(macro, "espaceId", path);
  const espaceName = readNullableText(macro, "espaceName", path);
  if ((scope === "team") !== (teamMailbox !== null)) throw apiDataError(`${path}.teamMailbox`);
  const isOfEspace = scope === "espace";
  if (isOfEspace !== (espaceId !== null) || isOfEspace !== (espaceName !== null))
    throw apiDataError(`${path}.espaceId`);
};

/** A canned reply, with its variants. */
const readMacro = (value: unknown, path: string) =>
  readRecordUnder(checkMacro, value, path, {
    macroId: readPositiveInteger,
    name: readNonEmptyString,
    category: readNonEmptyString,
    scope: oneOf(macroScopes),
    teamMailbox: oneOfOrNull(mailboxes),
    espaceId: readNullablePositiveInteger,
    espaceName: readNullableText,
    createdByUtilisateurId: readPositiveInteger,
    createdByDisplayName: readNonEmptyString,
    canEdit: readBoolean,
    variants: field(listOf(readMacroVariant)),
    dateCreation: readNonEmptyString,
    dateModification: readNonEmptyString,
  });
export type Macro = ReturnType<typeof readMacro>;
export const parseMacro = messagesReader(readMacro);
export const parseMacros = messagesReader(listOf(readMacro));

const readMacroContextOrder = (value: unknown, path: string) =>
  readRecord(value, path, {
    orderId: readPositiveInteger,
    number: readNonEmptyString,
    espaceId: readPositiveInteger,
    espaceName: readNonEmptyString,
  });

/** The orders that a macro can refer to. */
export const parseMacroContext = messagesReader((value, path) =>
  readRecord(value, path, { orders: field(listOf(readMacroContextOrder)) }),
);
export type MacroContext = ReturnType<typeof parseMacroContext>;

/** A macro rendered for one ticket. */
export const parseRenderedMacro = messagesReader((value, path) =>
  readRecord(value, path, {
    macroId: readPositiveInteger,
    macroVariantId: readPositiveInteger,
    content: readNonEmptyString,
    actions: field(readMacroActions),
  }),
);

/** The ticket after the actions. */
export const parseMacroApplication = messagesReader((value, path) =>
  readRecord(value, path, { conversation: field(readTicketConversation), appliedActions: field(readMacroActions) }),
);

export const parseMacroDeleted = messagesReader((value, path) => readRecord(value, path, { deleted: readTrue }));
