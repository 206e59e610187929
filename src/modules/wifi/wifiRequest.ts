import { activeEspaceFetch } from "@/core/api/activeEspace";
import { type ApiRequestInit, withJsonType } from "@/core/api/requestInits";
import { errorIn, parseAnswer, readErrorEnvelope, refuseGatewayPage } from "@/core/api/transport/apiAnswer";
import { withTimeLimit } from "@/core/api/transport/withTimeLimit";
import { ApiHttpError } from "@/core/records/apiErrors";

/** A success is the JSON body itself, without an envelope, and is handed over unchecked. */
export const wifiRequest = async <Data = unknown>(path: string, init: ApiRequestInit): Promise<Data> => {
  if (!path.startsWith("/")) throw new Error("Le chemin API Wi-Fi doit commencer par /.");
  return withTimeLimit(withJsonType(init), async (timed) => {
    const answer = await activeEspaceFetch(path, timed);
    const text = await answer.text();
    if (text) refuseGatewayPage(answer.status, answer.headers.get("content-type"));
    if (!answer.ok) throw readFailure(answer.status, text);
    if (!text) throw new Error("La réponse Wi-Fi attendue est vide.");
    return parseAnswer(text);
  });
};

/** Only the message is required. A whole envelope also brings the errors that a form shows under its fields. */
const readFailure = (status: number, text: string) => {
  if (!text) return new Error(`La requête Wi-Fi a échoué avec le statut HTTP ${status}.`);
  const body = parseAnswer(text);
  const { message } = errorIn(body);
  if (typeof message !== "string" || !message.trim())
    return new Error("La réponse d’erreur Wi-Fi ne respecte pas le contrat API.");
  try {
    return new ApiHttpError(status, readErrorEnvelope(body, status));
  } catch {
    return new Error(message);
  }
};
