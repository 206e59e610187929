/*
 * Serves a workspace's simulated WireGuard interface: its state, its peers, and ready-made client
 * configurations. Both ways of adding a peer end in addPeer, which keeps keys and addresses unique
 * within the workspace. Stored peers go through readPeer or showStatus, which work out handshakes
 * and traffic at the time of the request.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { qrCodeDataUrl } from "@platform/core/qrCode";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import {
  type WireguardClientConfiguration,
  type WireguardPeerInput,
  wireguardClientInputSchema,
  wireguardPeerInputSchema,
} from "@/modules/wifi/records/wireguard";
import { wireguardPeers } from "../collections";
import { mayDelete, mayManage, mayRead } from "../scopes";
import { createKeyPair, describeServer, readPeer, showStatus, tunnelNetwork } from "./simulatedInterface";

const root = "/api/wifi/wireguard";

export const wireguardRoutes: Area = ({ get, post, remove }) => {
  get(`${root}/health`, mayRead, () => ({ status: "ok" }));
  get(`${root}/server`, mayRead, ({ own }) => describeServer(own.espaceId));
  get(`${root}/status`, mayRead, ({ own }) => ({ raw: showStatus(own.espaceId, own(wireguardPeers).all()) }));
  get(`${root}/peers`, mayRead, ({ own }) => ({ peers: own(wireguardPeers).all().map(readPeer) }));

  post(`${root}/peers`, mayManage, ({ own, body }) =>
    readPeer(addPeer(own, parseInput(wireguardPeerInputSchema, body))),
  );

  remove(`${root}/peers/:publicKey`, mayDelete, ({ own, params }) => {
    const peer = own(wireguardPeers).find(({ peerPublicKey }) => peerPublicKey === params.publicKey);
    // orRefuse throws when no peer has that key, so remove isn't reached without one.
    own(wireguardPeers).remove(orRefuse(peer, "Ce peer n’existe pas.").peerId);
  });

  post(`${root}/client-configuration`, mayManage, ({ own, body, reply }) => {
    // The answer holds a private key, so no cache may keep it.
    reply.header("cache-control", "no-store");
    return addClient(own, parseInput(wireguardClientInputSchema, body).name);
  });
};

const withoutHostPrefix = (range: string) => range.replace(/^([\d.]+)\/32$/, "$1");

/**
 * The server's own .1 stands in no peer record, so it is added by hand.
 */
const takenAddresses = (own: Own) =>
  new Set([
    `${tunnelNetwork}.1`,
    ...own(wireguardPeers)
      .all()
      .flatMap(({ allowedIps }) => allowedIps.map(withoutHostPrefix)),
  ]);

export const addPeer = (own: Own, input: WireguardPeerInput) => {
  if (own(wireguardPeers).find({ peerPublicKey: input.peerPublicKey }))
    throw invalidField("peerPublicKey", "Un peer utilise déjà cette clé.");
  // An address is routed to one peer only: a second would take it from the first.
  const taken = takenAddresses(own);
  const clash = input.allowedIps.find((range) => taken.has(withoutHostPrefix(range)));
  if (clash) throw invalidField("allowedIps", `L’adresse ${clash} est déjà attribuée.`);
  // Without a link, readPeer shows no endpoint, no handshake and no traffic.
  return own(wireguardPeers).add({ ...input, link: null });
};

/** The private key leaves in the answer, and is kept nowhere. */
const addClient = (own: Own, name: string): WireguardClientConfiguration => {
  const taken = takenAddresses(own);
  // Tries .1 to .254 and takes the lowest free one, so a deleted peer's address is given out
  // again: with .2 and .4 taken, the client gets .3.
  const tunnelIp = Array.from({ length: 254 }, (_, index) => `${tunnelNetwork}.${index + 1}`).find(
    (ip) => !taken.has(ip),
  );
  if (!tunnelIp) throw new Refusal(409, "invalidState", "Toutes les adresses du tunnel sont attribuées.");
  const { publicKey, privateKey } = createKeyPair();
  const persistentKeepalive = 25;
  // Only the public half is passed on to be stored. addPeer may still refuse, which ends the
  // request before any configuration is built.
  addPeer(own, { name, peerPublicKey: publicKey, allowedIps: [`${tunnelIp}/32`], persistentKeepalive });

  const server = describeServer(own.espaceId);
  // Only the tunnel's own /24 is routed through the server; the client's other traffic keeps its
  // usual way.
  const configuration = `[Interface]
PrivateKey = ${privateKey}
Address = ${tunnelIp}/32

[Peer]
PublicKey = ${server.publicKey}
Endpoint = ${server.publicEndpoint}
AllowedIPs = ${tunnelNetwork}.0/24
PersistentKeepalive = ${persistentKeepalive}
`;
  return { name, peerPublicKey: publicKey, tunnelIp, configuration, qrCodeDataUrl: qrCodeDataUrl(configuration) };
};
