import { espaces } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { platformDomain } from "@platform/core/platformDomain";
import { orRefuse } from "@platform/core/refusal";
import { espaceScopeWith, publicScope, userScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { inDays, now } from "@platform/core/time";
import {
  type EspaceMcpPolicy,
  espaceMcpPolicySchema,
  type McpAuditEntry,
  type McpAuditResult,
  type McpConnection,
  mcpAuditPageSize,
} from "@/core/records/mcp";

type StoredPolicy = EspaceMcpPolicy & { espaceId: number };
const policies = collection<StoredPolicy>()("mcpPolicies", "espaceId");

/** An assistant that a person has let into one workspace. */
type McpGrant = Pick<McpConnection, "grantId" | "clientName" | "allowedTools" | "createdAt" | "lastUsedAt"> & {
  mcpGrantId: number;
  utilisateurId: number;
  espaceId: number;
  clientId: string;
};
export const mcpGrants = collection<McpGrant>()("mcpGrants", "mcpGrantId");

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

/** The assistants that people have connected, and what their workspaces allow. */
export const mcp: Area = ({ get, put, remove }) => {
  get("/api/mcp/catalogue", publicScope, () => ({ resourceUrl: `https://mcp.${platformDomain}`, providers }));

  get("/account/mcp/connections", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    store(mcpGrants)
      .where({ utilisateurId })
      .reverse()
      .map(({ grantId, espaceId, clientName, allowedTools, createdAt, lastUsedAt }) => ({
        grantId,
        clientName,
        espaceName: espaceName(store, espaceId),
        scopes: ["read"],
        allowedTools,
        createdAt,
        lastUsedAt,
        hasActiveToken: true,
      })),
  );

  remove("/account/mcp/connections/:grantId", userScope, ({ store, params, utilisateur: { utilisateurId } }) =>
    revoke(store, findGrant(store, { grantId: params.grantId, utilisateurId })),
  );

  get("/account/mcp/audit", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    const before = Number(query.before ?? Number.POSITIVE_INFINITY);
    const events = store(mcpEvents)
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
    return { items, nextCursor: events.length > mcpAuditPageSize ? items.at(-1)?.id : null };
  });

  const mayManage = espaceScopeWith("espace.rbac.manage");

  get("/espaces/mcp", mayManage, ({ store, espace: { espaceId } }) => {
    const { espaceId: _, ...policy } = policyOf(store, espaceId);
    return {
      policy,
      connections: store(mcpGrants)
        .where({ espaceId })
        .reverse()
        .slice(0, 100)
        .map(({ grantId, utilisateurId, clientId, clientName, createdAt, allowedTools }) => ({
          grantId,
          utilisateurId,
          clientId,
          clientName,
          createdAt,
          active: policy.enabled,
          allowedTools,
        })),
      usage: summarizeReads(store, espaceId),
    };
  });

  put("/espaces/mcp", mayManage, (context) => {
    const { store, espace, body } = context;
    const { espaceId } = espace;
    store(policies).add({ espaceId, ...espaceMcpPolicySchema.parse(body) });
    const grants = store(mcpGrants).where({ espaceId });
    for (const grant of grants) revoke(store, grant);
    recordAudit(context, { action: "Politique des assistants modifiée", entityType: "espace", entityId: espaceId });
    return { revoked: grants.length };
  });

  remove("/espaces/mcp/connections/:grantId", mayManage, ({ store, espace: { espaceId }, params }) =>
    revoke(store, findGrant(store, { grantId: params.grantId, espaceId })),
  );
};

const espaceName = (store: Store, espaceId: number) => store(espaces).get(espaceId)?.nom ?? "Espace supprimé";

const findGrant = (store: Store, which: Partial<McpGrant>) =>
  orRefuse(store(mcpGrants).find(which), "Cette connexion n’existe plus.");

const revoke = (store: Store, { mcpGrantId, utilisateurId, espaceId, clientName }: McpGrant) => {
  store(mcpGrants).remove(mcpGrantId);
  store(mcpEvents).add({
    utilisateurId,
    espaceId,
    clientName,
    toolName: null,
    action: "connection_revoked",
    result: "revoked",
    createdAt: now(),
  });
};

const policyOf = (store: Store, espaceId: number): StoredPolicy =>
  store(policies).get(espaceId) ?? {
    espaceId,
    enabled: true,
    allowSensitive: false,
    allowedClientIds: null,
    maxGrantDays: 30,
    userReadsPerMinute: 60,
    spaceReadsPerMinute: 300,
  };

/** The reads of the last 24 hours, tool by tool. */
const summarizeReads = (store: Store, espaceId: number) => {
  const reads = store(mcpEvents).where(
    (event) => event.espaceId === espaceId && event.action === "tool_read" && event.createdAt > inDays(-1),
  );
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
