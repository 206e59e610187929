import { activeEspaceFetch } from "@/core/api/activeEspace";
import { type ApiRequestInit, createOnce, read, remove, withJsonType } from "@/core/api/requestInits";
import { withTimeLimit } from "@/core/api/transport/withTimeLimit";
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
    if (!answer.ok) {
      const detail = await answer.text().then(
        (text) => ` — ${text.slice(0, 200)}`,
        () => "",
      );
      throw new Error(`HTTP ${answer.status}${detail}`);
    }
    return answer.headers.get("content-type")?.includes("application/json") ? answer.json() : answer.text();
  });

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
