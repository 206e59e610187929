/*
 * Formats an MCP timestamp, with French texts for null and for unreadable dates.
 */
import { formatDateTime } from "@/ui/format";

export const formatMcpDate = (value: string | null) => {
  if (value === null) return "Aucune utilisation enregistrée";
  return Number.isNaN(Date.parse(value)) ? "Date indisponible" : formatDateTime(value);
};
