import { createHash, generateKeyPairSync } from "node:crypto";
import type { WireguardPeer, WireguardServer } from "@/modules/wifi/records/wireguard";
import type { StoredPeer } from "../collections";

// Simulated: a workspace’s WireGuard interface. None exists on this machine, and no packet is sent.

export const tunnelNetwork = "10.77.0";
const listenPort = 51_820;
const handshakeSeconds = 120;

export const describeServer = (espaceId: number) =>
  ({
    iface: "wg0",
    // Steady from one start to the next. Nobody holds a private half.
    publicKey: createHash("sha256").update(`wireguard/${espaceId}`).digest("base64"),
    publicEndpoint: `vpn.brevantil.test:${listenPort}`,
    address: `${tunnelNetwork}.1/24`,
    listenPort,
  }) satisfies WireguardServer;

/** The 32 bytes of each key end its DER form. */
export const createKeyPair = () => {
  const { publicKey, privateKey } = generateKeyPairSync("x25519", {
    publicKeyEncoding: { type: "spki", format: "der" },
    privateKeyEncoding: { type: "pkcs8", format: "der" },
  });
  return {
    publicKey: publicKey.subarray(-32).toString("base64"),
    privateKey: privateKey.subarray(-32).toString("base64"),
  };
};

const secondsOf = (moment: string | null) => Math.floor((moment ? Date.parse(moment) : Date.now()) / 1000);

/** A connected peer shakes hands every two minutes, and its traffic grows with the time. */
export const readPeer = ({ peerPublicKey, allowedIps, persistentKeepalive, link }: StoredPeer) => {
  const linkSeconds = link ? secondsOf(link.until) - secondsOf(link.since) : 0;
  return {
    publicKey: peerPublicKey,
    allowedIps,
    endpoint: link?.endpoint ?? null,
    latestHandshake: link && secondsOf(link.until) - (linkSeconds % handshakeSeconds),
    transferRx: linkSeconds * 410,
    transferTx: linkSeconds * 1730,
    persistentKeepalive: persistentKeepalive || null,
  } satisfies WireguardPeer;
};

const mebibytes = (bytes: number) => `${(bytes / 2 ** 20).toFixed(2)} MiB`;

const peerLines = (peer: ReturnType<typeof readPeer>) => [
  `peer: ${peer.publicKey}`,
  peer.endpoint && `endpoint: ${peer.endpoint}`,
  `allowed ips: ${peer.allowedIps.join(", ")}`,
  peer.latestHandshake && `latest handshake: ${secondsOf(null) - peer.latestHandshake} seconds ago`,
  peer.latestHandshake && `transfer: ${mebibytes(peer.transferRx)} received, ${mebibytes(peer.transferTx)} sent`,
  peer.persistentKeepalive && `persistent keepalive: every ${peer.persistentKeepalive} seconds`,
];

/** In the form of `wg show`. */
export const showStatus = (espaceId: number, peers: readonly StoredPeer[]) => {
  const { iface, publicKey } = describeServer(espaceId);
  const head = [
    `interface: ${iface}`,
    `public key: ${publicKey}`,
    "private key: (hidden)",
    `listening port: ${listenPort}`,
  ];
  return [head, ...peers.map(readPeer).map(peerLines)].map((lines) => lines.filter(Boolean).join("\n  ")).join("\n\n");
};
