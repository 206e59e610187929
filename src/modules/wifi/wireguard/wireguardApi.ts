import { activeEspaceFetch } from "@/core/api/activeEspace";
import { type ApiRequestInit, createOnce, read, remove, withJsonType } from "@/core/api/requestInits";
import { parseAnswer, readErrorEnvelope } from "@/core/api/transport/apiAnswer";
import { withTimeLimit } from "@/core/api/transport/withTimeLimit";
import { ApiHttpError } from "@/core/records/apiErrors";
import type {
  WireguardClientConfiguration,
  WireguardPeer,
  WireguardPeerInput,
  WireguardServer,
} from "../records/wireguard";

const root = "/api/wifi/wireguard";

/** A success is the JSON body or, of any other type, its text. */
export const wireguardRequest = <Data = unknown>(path: string, init: ApiRequestInit): Promise<Data> =>
  withTimeLimit(withJsonType(init), async (timed) => {
    const answer = await activeEspaceFetch(path, timed);
    if (!answer.ok) throw await readFailure(answer);
    const text = await answer.text();
    return (answer.headers.get("content-type")?.includes("application/json") ? parseAnswer(text) : text) as Data;
  });

/** The platform refuses in a sentence. Whatever else answers, a proxy say, is quoted. */
const readFailure = async (answer: Response) => {
  const text = await answer.text().catch(() => null);
  try {
    return new ApiHttpError(answer.status, readErrorEnvelope(JSON.parse(text ?? ""), answer.status));
  } catch {
    return new Error(`HTTP ${answer.status}${text === null ? "" : ` — ${text.slice(0, 200)}`}`);
  }
};

export const wireguardApi = {
  /** Fails as well when the health check does. */
  server: async () => {
    const [, answer] = await Promise.all([
      wireguardRequest(`${root}/health`, read),
      wireguardRequest<WireguardServer & { server?: WireguardServer }>(`${root}/server`, read),
    ]);
    return answer.server ?? answer;
  },
  peers: async () => {
    const answer = await wireguardRequest<{ peers?: WireguardPeer[] } | null>(`${root}/peers`, read);
    if (!Array.isArray(answer?.peers)) throw new Error("La liste des peers est absente du contrat WireGuard.");
    return answer.peers;
  },
  status: async () => {
    const answer = await wireguardRequest<{ raw?: unknown } | null>(`${root}/status`, read);
    if (typeof answer?.raw !== "string") throw new Error("Le statut brut est absent du contrat WireGuard.");
    return answer.raw;
  },
  addPeer: (input: WireguardPeerInput, creationId: string) =>
    wireguardRequest(`${root}/peers`, createOnce(input, creationId)),
  deletePeer: (publicKey: string) => wireguardRequest(`${root}/peers/${encodeURIComponent(publicKey)}`, remove),
  createClientConfiguration: (input: { name: string }, creationId: string) =>
    wireguardRequest<WireguardClientConfiguration>(`${root}/client-configuration`, createOnce(input, creationId)),
};
