import { activeEspaceFetch } from "@/core/api/activeEspace";
import { type ApiRequestInit, read } from "@/core/api/requestInits";
import { errorIn, parseAnswer, readErrorEnvelope, refuseGatewayPage } from "@/core/api/transport/apiAnswer";
import { apiUrl } from "@/core/api/transport/apiUrl";
import { withTimeLimit } from "@/core/api/transport/withTimeLimit";
import { ApiHttpError } from "@/core/records/apiErrors";
import { isPlainObject } from "@/core/values/isPlainObject";

/** A request of the media library's staff in the active workspace. The answer's data is handed over unchecked. */
export const fetchWithAuth = async <Data = unknown>(path: string, init: ApiRequestInit = read): Promise<Data> =>
  withTimeLimit(init, async (timed) => {
    const answer = await activeEspaceFetch(apiUrl(path), timed);
    refuseGatewayPage(answer.status, answer.headers.get("content-type"));
    const text = await answer.text();
    if (!text) throw new Error("La réponse API Médiathèques ne contient aucun document JSON.");
    const body = parseAnswer(text);
    if (!answer.ok) throw describeFailure(answer.status, body);
    if (!isPlainObject(body) || body.ok !== true || !("data" in body))
      throw new Error("Le contrat de réponse API Médiathèques est invalide.");
    return body.data as Data;
  });

/** The code may be any text. A whole envelope tells a page that a 404 or a 409 shows its list to be outdated. */
const describeFailure = (status: number, body: unknown) => {
  const { code, message } = errorIn(body);
  if (typeof code !== "string" || typeof message !== "string")
    return new Error(`Le contrat d’erreur API Médiathèques est invalide pour le statut ${status}.`);
  const cause = { status, code };
  try {
    return Object.assign(new ApiHttpError(status, readErrorEnvelope(body, status)), { cause });
  } catch {
    return new Error(message, { cause });
  }
};
