/*
 * Fills the demo workspace with one connected assistant and two weeks of its activity.
 */
import { randomUUID } from "node:crypto";
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inMinutes } from "@platform/core/time";
import { mcpEvents, mcpGrants } from "./mcp";

const clientName = "Assistant de bureau";

export const mcpDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  own(mcpGrants).add({
    utilisateurId: demo.hanta,
    grantId: randomUUID(),
    clientId: "assistant-de-bureau",
    clientName,
    allowedTools: ["ventes_list_orders", "inventaire_read_stock"],
    active: true,
    createdAt: daysAgo(14),
    lastUsedAt: inMinutes(-90),
  });
  const events = own(mcpEvents);
  // Shared by all the events; fields written after the spread replace these, as the denied result
  // does below.
  const event = { utilisateurId: demo.hanta, clientName, result: "allowed" } as const;
  events.add({ ...event, action: "consent_granted", toolName: null, createdAt: daysAgo(14) });
  // Goes from the oldest day to the latest, 13 days with 2 reads each, so 26 events. The order
  // matters because the audit lists show the last added first.
  for (let day = 13; day > 0; day -= 1)
    for (const toolName of ["ventes_list_orders", "inventaire_read_stock"])
      events.add({ ...event, action: "tool_read", toolName, createdAt: daysAgo(day, "14:10") });
  events.add({ ...event, action: "tool_read", toolName: "ventes_list_orders", createdAt: inMinutes(-90) });
  // This tool is not among the grant's allowedTools.
  events.add({
    ...event,
    action: "tool_read",
    toolName: "ventes_read_revenue",
    result: "denied",
    createdAt: inMinutes(-89),
  });
};
