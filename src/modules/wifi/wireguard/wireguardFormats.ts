import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import type { WireguardPeer, WireguardServer } from "../records/wireguard";

// Times are in seconds. `now` is when the list of peers arrived, and 0 before that.
type Handshake = WireguardPeer["latestHandshake"];

export const handshakeTone = (handshake: Handshake, now: number) => {
  if (handshake === null || handshake === undefined) return "bad";
  if (now === 0 || now - handshake >= 3600) return "neutral";
  return now - handshake < 180 ? "good" : "warning";
};

export const isActivePeer = ({ latestHandshake }: WireguardPeer, now: number) =>
  handshakeTone(latestHandshake, now) === "good";

export const formatHandshakeAge = (handshake: Handshake, now: number) => {
  if (handshake === null || handshake === undefined) return "jamais";
  if (now === 0) return "—";
  const age = Math.max(0, Math.floor(now - handshake));
  if (age < 60) return `${age}s`;
  if (age < 3600) return `${Math.floor(age / 60)} min`;
  return age < 86_400 ? `${Math.floor(age / 3600)} h` : `${Math.floor(age / 86_400)} j`;
};

export const shortenWireguardKey = (key: string) => (key.length <= 20 ? key : `${key.slice(0, 10)}…${key.slice(-6)}`);

export const wireguardInterfaceName = (server: WireguardServer | null) => {
  if (!server) return "WireGuard";
  if (typeof server.iface !== "string" || !server.iface.trim())
    throw new Error("Le nom de l’interface est absent du contrat WireGuard.");
  return server.iface;
};

export const wireguardErrorMessage = (error: unknown) =>
  error instanceof Error ? error.message : formatPrimitiveValue(error, "WireGuard");
