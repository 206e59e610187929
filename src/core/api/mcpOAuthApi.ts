import { type EspaceMcpPolicy, espaceMcpPolicySchema } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";
import {
  parseEspaceMcpPolicyUpdate,
  parseEspaceMcpView,
  parseMcpAuditPage,
  parseMcpConnections,
} from "@/core/records/mcp";
import { espaceClient } from "./espaceClient";
import { read, remove, replace } from "./requestInits";
import { utilisateurClient } from "./utilisateurClient";

const auditPath = (cursor: string | null) =>
  cursor === null ? "/account/mcp/audit" : `/account/mcp/audit?before=${encodeURIComponent(cursor)}`;

/** The assistants that a person has connected, and what a workspace allows them. */
export const mcpOAuthApi = Object.freeze({
  listMcpConnections: () => utilisateurClient.request("/account/mcp/connections", read).then(parseMcpConnections),
  revokeMcpConnection: async (grantId: string) => {
    await utilisateurClient.request(`/account/mcp/connections/${encodeURIComponent(grantId)}`, remove);
  },
  listMcpAudit: (cursor: string | null, signal: AbortSignal) =>
    utilisateurClient.request(auditPath(cursor), { ...read, signal }).then(parseMcpAuditPage),

  getEspaceMcp: (espaceId: number) => espaceClient(espaceId).request("/espaces/mcp", read).then(parseEspaceMcpView),
  updateEspaceMcpPolicy: async (espaceId: number, policy: EspaceMcpPolicy) => {
    const body = parseInput(espaceMcpPolicySchema, policy);
    return parseEspaceMcpPolicyUpdate(await espaceClient(espaceId).request("/espaces/mcp", replace(body)));
  },
  revokeEspaceMcpConnection: async (espaceId: number, grantId: string) => {
    await espaceClient(espaceId).request(`/espaces/mcp/connections/${encodeURIComponent(grantId)}`, remove);
  },
});
