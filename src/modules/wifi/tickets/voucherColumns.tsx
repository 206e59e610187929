/*
 * Describes the columns of the ticket table, each with a `render` that turns fields of the ticket
 * into a cell. The status words and the connection label are those of the CSV, so the screen and
 * the file say the same. The class `ft-table-only` marks content that a card leaves out.
 */
import { StatusWord } from "@/ui/feedback/StatusWord";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { type WifiVoucher, wifiProvisioningWords, wifiVoucherStatusWords } from "../records/voucher";
import { Moment } from "../widgets/Moment";
import { connectionLabel } from "./vouchersCsv";

/**
 * Without a date, `Moment` shows "Non déclenchée", which is kept for the table.
 */
const momentCell = (at: string | null) => (
  <span className={at ? undefined : "ft-table-only"}>
    <Moment at={at} />
  </span>
);

export const voucherColumns: FtTableColumn<WifiVoucher>[] = [
  {
    key: "code",
    header: "Code",
    isWide: true,
    render: ({ publicCode }) => <span className="whitespace-nowrap">{publicCode}</span>,
  },
  {
    key: "username",
    header: "Utilisateur",
    isTableOnly: true,
    render: ({ username }) => <span className="whitespace-nowrap">{username}</span>,
  },
  {
    key: "method",
    header: "Connexion",
    isTableOnly: true,
    // "ppsk" reads "QR Wi-Fi direct"; any other method reads "QR portail".
    render: ({ connectionMethod }) => <span className="whitespace-nowrap">{connectionLabel(connectionMethod)}</span>,
  },
  {
    key: "status",
    header: "État",
    isKeyFigure: true,
    render: ({ status }) => <StatusWord words={wifiVoucherStatusWords} value={status} />,
  },
  {
    key: "provisioning",
    header: "Provisionnement",
    // For a revoked ticket the result is `false`, which React draws as nothing.
    render: ({ status, provisioningStatus }) =>
      status !== "revoked" && (
        // A card says what keeps a ticket from being sold, not what went well.
        <span className={provisioningStatus === "succeeded" ? "ft-table-only" : undefined}>
          <StatusWord words={wifiProvisioningWords} value={provisioningStatus} />
        </span>
      ),
  },
  { key: "activatedAt", header: "Activation", isWide: true, render: ({ activatedAt }) => momentCell(activatedAt) },
  { key: "expiresAt", header: "Expiration", isWide: true, render: ({ expiresAt }) => momentCell(expiresAt) },
];
