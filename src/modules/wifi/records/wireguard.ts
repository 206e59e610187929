import * as v from "valibot";
import { requiredText } from "@/core/records/inputs";

export type WireguardServer = {
  iface: string;
  publicKey: string | null;
  publicEndpoint: string | null;
  address: string | null;
  listenPort: number | null;
};

export type WireguardPeer = {
  publicKey: string;
  allowedIps?: string | string[];
  /** Where it last connected from. */
  endpoint?: string | null;
  /** In seconds since 1970. */
  latestHandshake?: number | null;
  transferRx?: number | null;
  transferTx?: number | null;
  persistentKeepalive?: number | null;
};

export type WireguardClientConfiguration = {
  name: string;
  peerPublicKey: string;
  tunnelIp: string;
  /** Holds the client’s private key, as does the QR code: show them, never store or log them. */
  configuration: string;
  qrCodeDataUrl: string;
};

const missingPeer = "La clé publique et les IP autorisées sont obligatoires.";
const invalidKeepalive = "Persistent keepalive invalide.";

/** An address, with or without the length of its prefix. */
const isAddressRange = (range: string) => {
  const [, address, prefix = "0"] = /^([^/]+)(?:\/(\d{1,3}))?$/.exec(range) ?? [];
  if (v.is(v.pipe(v.string(), v.ipv4()), address)) return Number(prefix) <= 32;
  return v.is(v.pipe(v.string(), v.ipv6()), address) && Number(prefix) <= 128;
};

export const wireguardPeerInputSchema = v.object({
  peerPublicKey: v.pipe(
    requiredText(200, missingPeer),
    v.regex(/^[A-Za-z0-9+/]{43}=$/, "Une clé publique compte 44 caractères en Base64."),
  ),
  allowedIps: v.pipe(
    v.array(v.string()),
    v.minLength(1, missingPeer),
    v.maxLength(100, "Un peer accepte 100 adresses au plus."),
    v.check((ranges) => ranges.every(isAddressRange), "Saisissez des adresses telles que 10.77.0.5/32."),
  ),
  /** In seconds; 0 turns it off. */
  persistentKeepalive: v.pipe(
    v.number(invalidKeepalive),
    v.check((seconds) => Number.isInteger(seconds) && seconds >= 0 && seconds <= 65_535, invalidKeepalive),
  ),
  name: requiredText(120, "Le nom du peer est requis."),
});
export type WireguardPeerInput = v.InferOutput<typeof wireguardPeerInputSchema>;

const { allowedIps } = wireguardPeerInputSchema.entries;

/** The same input, from the texts of a form. */
export const wireguardPeerFormSchema = v.object({
  ...wireguardPeerInputSchema.entries,
  allowedIps: v.pipe(
    v.string(),
    v.transform((text) => text.split(",").flatMap((part) => part.trim() || [])),
    allowedIps,
  ),
});

export const wireguardClientInputSchema = v.object({
  name: requiredText(120, "Le nom du client WireGuard est obligatoire."),
});
