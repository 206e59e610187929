import * as v from "valibot";
import { requiredId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { metadataSchema } from "./metadata";

export const wifiProvisioningWords = {
  pending: ["En attente", "info"],
  running: ["En cours", "info"],
  succeeded: ["Réussi", "good"],
  failed: ["En échec", "bad"],
} satisfies Words;
export type WifiProvisioningStatus = keyof typeof wifiProvisioningWords;

export const wifiVoucherStatusWords = {
  generated: ["En préparation", "info"],
  available: ["Disponible", "info"],
  reserved: ["Réservé", "info"],
  sold: ["Vendu", "good"],
  expired: "Expiré",
  revoked: "Révoqué",
  failed: ["En échec", "bad"],
} satisfies Words;

export type WifiVoucher = {
  voucherId: number;
  batchId: number;
  planId: number;
  deviceId: number;
  /** The access code given to the customer. */
  publicCode: string;
  username: string;
  /** `ppsk` joins the Wi-Fi directly with a key of its own; any other goes through the portal. */
  connectionMethod: string;
  /** `generated` until its router has it, then `available`, then `sold` until it has `expired`, or `revoked`. */
  status: string;
  provisioningStatus: WifiProvisioningStatus;
  activatedAt: string | null;
  expiresAt: string | null;
};

export const isReadyForSale = ({ status, provisioningStatus }: WifiVoucher) =>
  status === "available" && provisioningStatus === "succeeded";

/** A ticket that was revoked, that its router never took or that has expired would let nobody in. */
export const isPrintable = ({ status, expiresAt }: Pick<WifiVoucher, "status" | "expiresAt">) =>
  status !== "revoked" && status !== "failed" && (expiresAt === null || Date.parse(expiresAt) > Date.now());

export const wifiSingleVoucherInputSchema = v.object({
  planId: requiredId("Le plan est obligatoire."),
  deviceId: requiredId("Le routeur est obligatoire."),
  name: requiredText(180, "Le nom du lot est obligatoire."),
  prefix: requiredText(24, "Le préfixe des tickets est obligatoire."),
  metadata: metadataSchema,
});
export type WifiSingleVoucherInput = v.InferOutput<typeof wifiSingleVoucherInputSchema>;

const quantityMessage = "La quantité doit être comprise entre 1 et 10 000.";

export const wifiVoucherBatchInputSchema = v.object({
  ...wifiSingleVoucherInputSchema.entries,
  quantity: v.pipe(
    v.number(quantityMessage),
    v.check((quantity) => Number.isInteger(quantity) && quantity >= 1 && quantity <= 10_000, quantityMessage),
  ),
});
export type WifiVoucherBatchInput = v.InferOutput<typeof wifiVoucherBatchInputSchema>;

export const wifiBatchStatusWords = {
  generating: wifiVoucherStatusWords.generated,
  succeeded: ["Généré", "good"],
  failed: wifiProvisioningWords.failed,
} satisfies Words;

export type WifiVoucherBatch = {
  batchId: number;
  siteId: number;
  planId: number;
  name: string;
  quantity: number;
  prefix: string;
  status: string;
  availableCount: number;
  soldCount: number;
  generatedAt: string;
};

/** A ticket as it is printed. A limit that is null is left out. */
export type WifiPrintCard = Pick<WifiVoucher, "voucherId" | "publicCode" | "connectionMethod"> & {
  /** Only on the sheet of a batch, where sold tickets stand beside the stock. */
  isSold?: boolean;
  siteName: string;
  planName: string;
  logoUrl: string | null;
  /** The portal’s QR code. */
  qrCodeDataUrl: string;
  /** The QR code that joins the network directly. */
  wifiQrCodeDataUrl: string | null;
  wifiSsid: string | null;
  wifiPassword: string;
  durationSeconds: number | null;
  validitySeconds: number | null;
  dataLimitBytes: number | null;
  maxDevices: number;
  downloadRateBps: number | null;
  uploadRateBps: number | null;
  supportPhone: string | null;
  supportEmail: string | null;
};
