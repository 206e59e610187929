/*
 * Keeps track of the assistants that people connect to workspaces, and of the policy each
 * workspace sets for them. People see and remove their own connections across workspaces, while
 * managers see those of one workspace and can change its policy. A grant is usable only if its
 * flag, the policy and the person's membership all agree, which isValid checks at each read.
 * Revoking clears the flag and logs an event; removing does that first if needed, then deletes the
 * grant. Events outlive grants and feed both the personal audit and the workspace's usage summary.
 */
import { espaces, membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { queryNumber } from "@platform/core/http/inputs";
import { type Own, ownedBy } from "@platform/core/own";
import { platformDomain } from "@platform/core/platformDomain";
import { orRefuse } from "@platform/core/refusal";
import { espaceScopeWith, publicScope, userScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { inDays, now } from "@platform/core/time";
import * as v from "valibot";
import { type EspaceMcpPolicy, espaceMcpPolicySchema } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";
import { type McpAuditEntry, type McpAuditResult, type McpConnection, mcpAuditPageSize } from "@/core/records/mcp";

type StoredPolicy = EspaceMcpPolicy & { espaceId: number };
/**
 * Keyed by the workspace itself, so there is at most one policy for each.
 */
const policies = collection<StoredPolicy>()("mcpPolicies", "espaceId");

/** An assistant that a person has let into one workspace. */
type McpGrant = Pick<McpConnection, "grantId" | "clientName" | "allowedTools" | "createdAt" | "lastUsedAt"> & {
  mcpGrantId: number;
  utilisateurId: number;
  espaceId: number;
  clientId: string;
  /** False once a change of the workspace's policy has revoked it. */
  active: boolean;
};
export const mcpGrants = collection<McpGrant>()("mcpGrants", "mcpGrantId");

/**
 * Carries its own copy of the client's name, so the audit stays readable once the grant has been
 * removed.
 */
type McpEvent = Omit<McpAuditEntry, "id" | "espaceName"> & {
  mcpEventId: number;
  utilisateurId: number;
  espaceId: number;
};
export const mcpEvents = collection<McpEvent>()("mcpEvents", "mcpEventId");

const providers = [
  {
    provider: { kind: "module", code: "ventes" },
    label: "Ventes",
    tools: [
      { name: "ventes_list_orders", description: "Lire les commandes", classification: "standard" },
      { name: "ventes_read_revenue", description: "Lire le chiffre d’affaires", classification: "sensitive" },
    ],
  },
  {
    provider: { kind: "module", code: "inventaire" },
    label: "Inventaire",
    tools: [{ name: "inventaire_read_stock", description: "Lire les quantités en stock", classification: "standard" }],
  },
];

const auditQuery = v.object({ before: v.optional(queryNumber) });

/** The assistants that people have connected, and what their workspaces allow. */
export const mcp: Area = ({ get, put, remove }) => {
  get("/api/mcp/catalogue", publicScope, () => ({ resourceUrl: `https://mcp.${platformDomain}`, providers }));

  get("/account/mcp/connections", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    store
      .acrossEspaces(mcpGrants)
      .where({ utilisateurId })
      .reverse()
      .map((grant) => {
        const { grantId, espaceId, clientName, allowedTools, createdAt, lastUsedAt } = grant;
        return {
          grantId,
          clientName,
          espaceName: espaceName(store, espaceId),
          scopes: ["read"],
          allowedTools,
          createdAt,
          lastUsedAt,
          hasActiveToken: isValid(ownedBy(store, espaceId), grant),
        };
      }),
  );

  remove("/account/mcp/connections/:grantId", userScope, ({ store, params, utilisateur: { utilisateurId } }) => {
    // Matching on the person as well means that somebody else's grant gets the same answer as one
    // that does not exist.
    const grant = orRefuse(
      store.acrossEspaces(mcpGrants).find({ grantId: params.grantId, utilisateurId }),
      unknownGrant,
    );
    removeGrant(ownedBy(store, grant.espaceId), grant);
  });

  get("/account/mcp/audit", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    // Without a cursor the bound is infinite, so the first page starts from the latest event.
    const { before = Number.POSITIVE_INFINITY } = parseInput(auditQuery, query);
    const events = store
      .acrossEspaces(mcpEvents)
      .where((event) => event.utilisateurId === utilisateurId && event.mcpEventId < before)
      .reverse();
    const items = events
      .slice(0, mcpAuditPageSize)
      .map(({ mcpEventId, espaceId, clientName, toolName, action, result, createdAt }) => ({
        id: String(mcpEventId),
        clientName,
        espaceName: espaceName(store, espaceId),
        toolName,
        action,
        result,
        createdAt,
      }));
    // The cursor is the id of the last item shown, and before excludes it. With a page size of 2
    // and events 5, 4 and 3, the first page holds 5 and 4 with cursor "4"; asking before 4 gives 3
    // and a null cursor. A page that ends exactly on the last event also gives null.
    return { items, nextCursor: events.length > mcpAuditPageSize ? items.at(-1)?.id : null };
  });

  const mayManage = espaceScopeWith("espace.rbac.manage");

  get("/espaces/mcp", mayManage, ({ own }) => {
    const { espaceId: _, ...policy } = policyOf(own);
    return {
      policy,
      connections: own(mcpGrants)
        .all()
        .reverse()
        .slice(0, 100)
        .map((grant) => {
          const { grantId, utilisateurId, clientId, clientName, createdAt, allowedTools } = grant;
          // This is the worked-out state, not the stored flag: it turns false when the person is
          // suspended, even though the grant was never revoked.
          const active = isValid(own, grant);
          return { grantId, utilisateurId, clientId, clientName, createdAt, active, allowedTools };
        }),
      usage: summarizeReads(own),
    };
  });

  put("/espaces/mcp", mayManage, (context) => {
    const { own, body } = context;
    const { espaceId } = own;
    const policy = parseInput(espaceMcpPolicySchema, body);
    // The first save creates the record; until then policyOf supplies the defaults.
    if (own(policies).get(espaceId)) own(policies).change(espaceId, policy);
    else own(policies).add(policy);
    // Any save, even with unchanged values, revokes every active grant, so that none lives on
    // under terms agreed before. The revoked ones stay listed until somebody removes them.
    const grants = own(mcpGrants).where({ active: true });
    for (const grant of grants) revoke(own, grant);
    recordAudit(context, { action: "Politique des assistants modifiée", entityType: "espace", entityId: espaceId });
    return { revoked: grants.length };
  });

  remove("/espaces/mcp/connections/:grantId", mayManage, ({ own, params }) =>
    removeGrant(own, orRefuse(own(mcpGrants).find({ grantId: params.grantId }), unknownGrant)),
  );
};

/**
 * Grants and events can still point to a workspace that is gone, so the lists show a substitute
 * name instead of failing.
 */
const espaceName = (store: Store, espaceId: number) => store(espaces).get(espaceId)?.nom ?? "Espace supprimé";

const unknownGrant = "Cette connexion n’existe plus.";

/** An assistant reads as long as the workspace lets it, and its person works there. */
const isValid = (own: Own, { active, utilisateurId }: McpGrant) =>
  active && policyOf(own).enabled && own(membres).find({ utilisateurId, status: "active" }) !== undefined;

const removeGrant = (own: Own, grant: McpGrant) => {
  // A grant revoked earlier already has its event; testing the flag avoids logging a second one.
  if (grant.active) revoke(own, grant);
  own(mcpGrants).remove(grant.mcpGrantId);
};

/**
 * Changes the flag and logs the event together, so callers should not clear active by themselves.
 * No tool is named, as the event concerns the whole connection.
 */
const revoke = (own: Own, { mcpGrantId, utilisateurId, clientName }: McpGrant) => {
  own(mcpGrants).change(mcpGrantId, { active: false });
  own(mcpEvents).add({
    utilisateurId,
    clientName,
    toolName: null,
    action: "connection_revoked",
    result: "revoked",
    createdAt: now(),
  });
};

/**
 * A workspace that has saved nothing gets these defaults, which leave assistants enabled. They are
 * not stored, so changing them here affects every workspace without a policy of its own.
 */
const policyOf = (own: Own): StoredPolicy =>
  own(policies).get(own.espaceId) ?? {
    espaceId: own.espaceId,
    enabled: true,
    allowSensitive: false,
    allowedClientIds: null,
    maxGrantDays: 30,
    userReadsPerMinute: 60,
    spaceReadsPerMinute: 300,
  };

/** The reads of the last 24 hours, tool by tool. */
const summarizeReads = (own: Own) => {
  const reads = own(mcpEvents).where((event) => event.action === "tool_read" && event.createdAt > inDays(-1));
  // The set keeps each tool once, in the order of its first read in the period; a tool with no
  // read is absent rather than shown with zero. Two allowed reads and one denied give calls 3,
  // allowed 2, denied 1, errors 0.
  return [...new Set(reads.map(({ toolName }) => toolName))].map((toolName) => {
    const ofTool = reads.filter((read) => read.toolName === toolName);
    const count = (result: McpAuditResult) => ofTool.filter((read) => read.result === result).length;
    return {
      toolName,
      calls: ofTool.length,
      allowed: count("allowed"),
      denied: count("denied"),
      errors: count("error"),
      averageMs: null,
    };
  });
};
