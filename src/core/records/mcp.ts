/*
 * Describes the answers about MCP as Valibot schemas and turns them into parsers: the public
 * catalogue, the pages of the audit log, a person's own connections, and the view and policy
 * update of one workspace. Small schemas for ids, dates, providers and cursors are combined into
 * larger ones, and `answerParser` wraps each result. The record types are inferred from the same
 * schemas, so a changed field changes both the check and the type. The catalogue and the audit
 * page pass `describeFault`, which lets a rule's own message replace the general sentence about a
 * path.
 */
import * as v from "valibot";
import { isPlainObject } from "../values/isPlainObject";
import { answerParser, count, dateTime, exactObject, filledText, missingData } from "./answers";
import { espaceMcpPolicySchema } from "./espaceInputs";
import { recordId } from "./inputs";
import { isModuleKey, moduleKeys } from "./moduleKeys";

/**
 * These lists feed both the union types and the picklists of the audit entry, so an entry with a
 * value that isn't listed here is refused.
 */
export const mcpAuditActions = ["consent_granted", "consent_denied", "connection_revoked", "tool_read"] as const;
export const mcpAuditResults = ["allowed", "denied", "revoked", "error"] as const;
export type McpAuditAction = (typeof mcpAuditActions)[number];
export type McpAuditResult = (typeof mcpAuditResults)[number];

/**
 * Letters of either case pass, and the version digit isn't checked.
 */
const uuid = v.pipe(v.string(), v.regex(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i));
/**
 * The final Z is required: a time that ends in an offset such as `+03:00` is refused.
 */
const utcDateTime = v.pipe(dateTime, v.endsWith("Z"));

/** Two rules have a sentence of their own. */
const describeFault = (path: string, message: string) => message || missingData(path);

const moduleProvider = exactObject({ kind: v.literal("module"), code: v.picklist(moduleKeys) });
/**
 * A code has 1 to 63 characters and begins with a small letter. `crm` fits that pattern but is
 * refused here, because it is a module key: the same code can't stand for both kinds of provider.
 */
const platformProvider = exactObject({
  kind: v.literal("platform"),
  code: v.pipe(
    v.string(),
    v.regex(/^[a-z][a-z0-9-]{0,62}$/),
    v.check((code) => !isModuleKey(code), "Platform provider namespace must not shadow a module."),
  ),
});

/** Who offers the tools that an assistant can call: a module, or a service of the platform itself. */
const providerSchema = v.lazy((provider) =>
  isPlainObject(provider) && provider.kind === "module" ? moduleProvider : platformProvider,
);

const catalogueToolSchema = exactObject({
  name: v.string(),
  description: v.string(),
  classification: v.picklist(["standard", "sensitive"]),
  resource: v.optional(v.literal(true)),
  prompt: v.optional(v.literal(true)),
});

/** What assistants can read, told to anybody. */
export const parseMcpPublicCatalogue = answerParser(
  exactObject({
    resourceUrl: v.pipe(
      v.string(),
      v.check((url) => URL.canParse(url)),
    ),
    providers: v.array(
      exactObject({ provider: providerSchema, label: filledText, tools: v.array(catalogueToolSchema) }),
    ),
  }),
  describeFault,
);

/**
 * Kept as text because it exceeds the greatest safe integer, so a conversion to a number would
 * round it. Cursors have no leading zero, so a shorter one is smaller, and two of equal length
 * sort as text just as they do as numbers: `999` passes by its length, while `9223372036854775808`
 * has the same 19 digits and fails on the last.
 */
const greatestAuditCursor = "9223372036854775807";

/** The number of an audit entry, too long for a number of the language. */
const auditCursor = v.pipe(
  v.string(),
  v.regex(/^[1-9][0-9]{0,18}$/),
  v.check(
    (cursor) => cursor.length < greatestAuditCursor.length || cursor <= greatestAuditCursor,
    "Invalid audit cursor",
  ),
);

const auditEntrySchema = exactObject({
  id: auditCursor,
  clientName: v.nullable(v.string()),
  espaceName: v.nullable(v.string()),
  toolName: v.nullable(v.string()),
  action: v.picklist(mcpAuditActions),
  result: v.picklist(mcpAuditResults),
  createdAt: utcDateTime,
});
export type McpAuditEntry = v.InferOutput<typeof auditEntrySchema>;

/**
 * Also the limit that the parser enforces: a page of 25 entries passes, one of 26 is refused as a
 * whole.
 */
export const mcpAuditPageSize = 25;

export const parseMcpAuditPage = answerParser(
  exactObject({
    items: v.pipe(v.array(auditEntrySchema), v.maxLength(mcpAuditPageSize)),
    nextCursor: v.nullable(auditCursor),
  }),
  describeFault,
);

/** An assistant that the signed-in person has let into one workspace. */
const connectionSchema = exactObject({
  grantId: uuid,
  clientName: v.string(),
  espaceName: v.string(),
  scopes: v.array(v.string()),
  allowedTools: v.array(v.string()),
  createdAt: utcDateTime,
  lastUsedAt: v.nullable(utcDateTime),
  hasActiveToken: v.boolean(),
});
export type McpConnection = v.InferOutput<typeof connectionSchema>;
/**
 * Sets no limit on the number of connections, unlike the lists of the workspace view, which stop
 * at 100.
 */
export const parseMcpConnections = answerParser(v.array(connectionSchema));

const memberConnectionSchema = exactObject({
  grantId: uuid,
  utilisateurId: recordId(),
  clientId: v.string(),
  clientName: v.string(),
  createdAt: utcDateTime,
  active: v.boolean(),
  allowedTools: v.array(v.string()),
});

const toolUsageSchema = exactObject({
  toolName: v.string(),
  calls: count,
  allowed: count,
  denied: count,
  errors: count,
  averageMs: v.nullable(count),
});

/**
 * The policy is rebuilt from the entries of the input schema, so a field added to that input is
 * expected in this answer too.
 */
const espaceMcpViewSchema = exactObject({
  policy: exactObject(espaceMcpPolicySchema.entries),
  connections: v.pipe(v.array(memberConnectionSchema), v.maxLength(100)),
  usage: v.pipe(v.array(toolUsageSchema), v.maxLength(100)),
});
export type EspaceMcpView = v.InferOutput<typeof espaceMcpViewSchema>;
export const parseEspaceMcpView = answerParser(espaceMcpViewSchema);

export const parseEspaceMcpPolicyUpdate = answerParser(exactObject({ revoked: count }));
