import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";

/** What the assistants did, a page at a time. The way back to the first page is kept as the cursors that led here. */
export const useMcpHistory = (sessionId: string) => {
  const [{ reading, cursors }, setPlace] = useState<{ reading: number; cursors: string[] }>({
    reading: 0,
    cursors: [],
  });
  const cursor = cursors.at(-1) ?? null;
  const query = useQuery({
    queryKey: ["mcp", "audit", sessionId, reading, cursor],
    queryFn: ({ signal }) => mcpOAuthApi.listMcpAudit(cursor, signal),
    placeholderData: keepPreviousData,
  });
  return {
    query,
    pageNumber: cursors.length + 1,
    showNext: (nextCursor: string) => setPlace({ reading, cursors: [...cursors, nextCursor] }),
    showPrevious: () => setPlace({ reading, cursors: cursors.slice(0, -1) }),
    /** Reads the first page anew, also when it is the one that shows. */
    restart: () => setPlace({ reading: reading + 1, cursors: [] }),
  };
};
export type McpHistory = ReturnType<typeof useMcpHistory>;
