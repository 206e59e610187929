import { StatusWord } from "@/ui/feedback/StatusWord";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { type WifiVoucher, wifiProvisioningWords, wifiVoucherStatusWords } from "../records/voucher";
import { Moment } from "../widgets/Moment";
import { connectionLabel } from "./vouchersCsv";

export const voucherColumns: FtTableColumn<WifiVoucher>[] = [
  { key: "code", header: "Code", render: ({ publicCode }) => publicCode },
  { key: "username", header: "Utilisateur", isTableOnly: true, render: ({ username }) => username },
  {
    key: "method",
    header: "Connexion",
    isTableOnly: true,
    render: ({ connectionMethod }) => connectionLabel(connectionMethod),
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
    render: ({ status, provisioningStatus }) =>
      status !== "revoked" && <StatusWord words={wifiProvisioningWords} value={provisioningStatus} />,
  },
  { key: "activatedAt", header: "Activation", render: ({ activatedAt }) => <Moment at={activatedAt} /> },
  { key: "expiresAt", header: "Expiration", render: ({ expiresAt }) => <Moment at={expiresAt} /> },
];
