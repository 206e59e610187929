/*
 * Fetches the AI summary of an espace and parses it, so callers never handle the raw answer.
 */
import { espaceClient } from "@/core/api/espaceClient";
import { read } from "@/core/api/requestInits";
import { parseIaEspaceSummary } from "../records/iaEspaceSummary";

export const iaCreditsApi = Object.freeze({
  getEspaceSummary: (espaceId: number) => espaceClient(espaceId).request("/ia/espace", read).then(parseIaEspaceSummary),
});
