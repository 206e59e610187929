import { ApiProtocolError } from "./apiErrors";
import {
  apiDataError,
  type FieldReader,
  field,
  listOf,
  nullable,
  numberBetween,
  oneOf,
  readBoolean,
  readDateTime,
  readNonEmptyString,
  readNonNegativeInteger,
  readNullableString,
  readPositiveInteger,
  readRecord,
  readTrue,
  requireApiObject,
  trimmedText,
  type ValueReader,
} from "./checks";
import { isModuleKey, type ModuleKey, moduleKeys } from "./moduleKeys";

export const mcpAuditActions = ["consent_granted", "consent_denied", "connection_revoked", "tool_read"] as const;
export const mcpAuditResults = ["allowed", "denied", "revoked", "error"] as const;
export type McpAuditAction = (typeof mcpAuditActions)[number];
export type McpAuditResult = (typeof mcpAuditResults)[number];

const parseText: ValueReader<string> = (value, path) => {
  if (typeof value !== "string") throw apiDataError(path);
  return value;
};
const textMatching =
  (pattern: RegExp): ValueReader<string> =>
  (value, path) => {
    const text = parseText(value, path);
    if (!pattern.test(text)) throw apiDataError(path);
    return text;
  };
const readText = field(parseText);
const readTexts = field(listOf(parseText));
const readUuid = field(textMatching(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i));

const parseUtcDateTime: ValueReader<string> = (value, path) => {
  const dateTime = readDateTime(value, path);
  if (!dateTime.endsWith("Z")) throw apiDataError(path);
  return dateTime;
};

const readAbsoluteUrl: FieldReader<string> = (record, key, path) => {
  const url = readText(record, key, path);
  if (!URL.canParse(url)) throw apiDataError(`${path}.${key}`);
  return url;
};

const integerBetween = (lowest: number, highest: number): ValueReader<number> => {
  const readNumber = numberBetween(lowest, highest);
  return (value, path) => {
    if (!Number.isInteger(value)) throw apiDataError(path);
    return readNumber(value, path);
  };
};

const listUpTo =
  <Value>(longest: number, read: ValueReader<Value>): ValueReader<Value[]> =>
  (value, path) => {
    const elements = listOf(read)(value, path);
    if (elements.length > longest) throw apiDataError(path);
    return elements;
  };

/** Who offers the tools that an assistant can call: a module, or a service of the platform itself. */
export type McpProvider = { kind: "module"; code: ModuleKey } | { kind: "platform"; code: string };

const parseMcpProvider: ValueReader<McpProvider> = (value, path) => {
  if (requireApiObject(value, path).kind === "module")
    return readRecord(value, path, { kind: oneOf(["module"] as const), code: oneOf(moduleKeys) });
  const provider = readRecord(value, path, {
    kind: oneOf(["platform"] as const),
    code: field(textMatching(/^[a-z][a-z0-9-]{0,62}$/)),
  });
  if (isModuleKey(provider.code))
    throw new ApiProtocolError("Platform provider namespace must not shadow a module.", 200);
  return provider;
};

/** True, or not there at all. */
const readMark: FieldReader<true | undefined> = (record, key, path) =>
  record[key] === undefined ? undefined : readTrue(record, key, path);

const parseMcpCatalogueTool = (value: unknown, path: string) =>
  readRecord({ resource: undefined, prompt: undefined, ...requireApiObject(value, path) }, path, {
    name: readText,
    description: readText,
    classification: oneOf(["standard", "sensitive"] as const),
    resource: readMark,
    prompt: readMark,
  });

const parseMcpCatalogueEntry = (value: unknown, path: string) =>
  readRecord(value, path, {
    provider: field(parseMcpProvider),
    label: readNonEmptyString,
    tools: field(listOf(parseMcpCatalogueTool)),
  });

/** What assistants can read, told to anybody. */
export const parseMcpPublicCatalogue = (data: unknown) =>
  readRecord(data, "data", { resourceUrl: readAbsoluteUrl, providers: field(listOf(parseMcpCatalogueEntry)) });

const greatestAuditCursor = "9223372036854775807";

/** The number of an audit entry, too long for a number of the language. */
export const parseMcpAuditCursor: ValueReader<string> = (value, path) => {
  const cursor = textMatching(/^[1-9][0-9]{0,18}$/)(value, path);
  if (cursor.length === greatestAuditCursor.length && cursor > greatestAuditCursor)
    throw new ApiProtocolError("Invalid audit cursor", 200);
  return cursor;
};

const parseMcpAuditEntry = (value: unknown, path: string) =>
  readRecord(value, path, {
    id: field(parseMcpAuditCursor),
    clientName: readNullableString,
    espaceName: readNullableString,
    toolName: readNullableString,
    action: oneOf(mcpAuditActions),
    result: oneOf(mcpAuditResults),
    createdAt: field(parseUtcDateTime),
  });
export type McpAuditEntry = ReturnType<typeof parseMcpAuditEntry>;

export const mcpAuditPageSize = 25;

export const parseMcpAuditPage = (data: unknown) =>
  readRecord(data, "data", {
    items: field(listUpTo(mcpAuditPageSize, parseMcpAuditEntry)),
    nextCursor: field(nullable(parseMcpAuditCursor)),
  });

/** An assistant that the signed-in person has let into one workspace. */
const parseMcpConnection = (value: unknown, path: string) =>
  readRecord(value, path, {
    grantId: readUuid,
    clientName: readText,
    espaceName: readText,
    scopes: readTexts,
    allowedTools: readTexts,
    createdAt: field(parseUtcDateTime),
    lastUsedAt: field(nullable(parseUtcDateTime)),
    hasActiveToken: readBoolean,
  });
export type McpConnection = ReturnType<typeof parseMcpConnection>;
export const parseMcpConnections = listOf(parseMcpConnection);

const parseClientIds: ValueReader<string[]> = (value, path) => {
  const clientIds = listUpTo(100, trimmedText(2048))(value, path);
  if (new Set(clientIds).size < clientIds.length) throw apiDataError(path);
  return clientIds;
};

const espaceMcpPolicyFields = {
  enabled: readBoolean,
  allowSensitive: readBoolean,
  /** Null lets every client in, an empty list none. */
  allowedClientIds: field(nullable(parseClientIds)),
  maxGrantDays: field(integerBetween(1, 365)),
  userReadsPerMinute: field(integerBetween(1, 1000)),
  spaceReadsPerMinute: field(integerBetween(1, 10_000)),
};

const parseMemberConnection = (value: unknown, path: string) =>
  readRecord(value, path, {
    grantId: readUuid,
    utilisateurId: readPositiveInteger,
    clientId: readText,
    clientName: readText,
    createdAt: field(parseUtcDateTime),
    active: readBoolean,
    allowedTools: readTexts,
  });

const parseToolUsage = (value: unknown, path: string) =>
  readRecord(value, path, {
    toolName: readText,
    calls: readNonNegativeInteger,
    allowed: readNonNegativeInteger,
    denied: readNonNegativeInteger,
    errors: readNonNegativeInteger,
    averageMs: field(nullable(integerBetween(0, Number.MAX_SAFE_INTEGER))),
  });

export const parseEspaceMcpView = (data: unknown) =>
  readRecord(data, "data", {
    policy: field((value, path) => readRecord(value, path, espaceMcpPolicyFields)),
    connections: field(listUpTo(100, parseMemberConnection)),
    usage: field(listUpTo(100, parseToolUsage)),
  });
export type EspaceMcpView = ReturnType<typeof parseEspaceMcpView>;

export const parseEspaceMcpPolicyUpdate = (data: unknown) =>
  readRecord(data, "data", { revoked: readNonNegativeInteger });
