/*
 * Pairs the query for a session's MCP connections with the mutation that revokes one. Both meet in
 * the cache entry under `queryKey`: a success removes the grant there, without a new request, then
 * calls `onRevoked`.
 */
import { useMutation, useQuery, useQueryClient } from "@tanstack/react-query";
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import type { McpConnection } from "@/core/records/mcp";
import { askedOnce } from "@/ui/data/askedOnce";

/** The assistants that may read for the person, and taking that from one of them. */
export const useMcpConnections = (sessionId: string, onRevoked: () => void) => {
  const queryClient = useQueryClient();
  const queryKey = ["mcp", "connections", sessionId];
  const reading = useQuery({ queryKey, queryFn: mcpOAuthApi.listMcpConnections, ...askedOnce });
  // With `networkMode: "always"` it runs even when the browser is offline, instead of being
  // paused.
  const revocation = useMutation({
    mutationFn: ({ grantId }: McpConnection) => mcpOAuthApi.revokeMcpConnection(grantId),
    onSuccess: (_data, { grantId }) => {
      queryClient.setQueryData<McpConnection[]>(queryKey, (held) => held?.filter((one) => one.grantId !== grantId));
      onRevoked();
    },
    networkMode: "always",
  });
  return { reading, revocation };
};
