import { Eye } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { assetPagePath } from "../assetPagePath";
import { formatAssetDate } from "../formatAssetDate";
import type { OfAsset } from "../records/asset";

// The cells that the tables of repairs, upgrades and transfers share.

/** Only a very long word is broken, so that it can’t widen the table. A card leaves out a bare dash. */
export const textCell = (text: string | null, whenEmpty = "-") =>
  text && /\S{18}/.test(text) ? <span className="wrap-anywhere">{text}</span> : text || whenEmpty;

/** An address may break before its "@". */
export const emailCell = (email: string | null) => {
  if (!email) return "-";
  const [name = "", domain = ""] = email.split(/(?=@)/);
  return (
    <span className="text-sm">
      {textCell(name)}
      <wbr />
      {textCell(domain, "")}
    </span>
  );
};

export const dateCell = (date: string) => <span className="whitespace-nowrap">{formatAssetDate(date)}</span>;

export const costCell = (cost: number | null | undefined, currency: string) =>
  cost === null || cost === undefined ? "—" : formatAccountingAmount(cost, currency);

export const assetColumn: FtTableColumn<OfAsset<object>> = {
  key: "asset",
  header: "Asset",
  headerClassName: "w-1/6",
  render: ({ assetCode, assetName }) => (
    <div className="wrap-anywhere min-w-28">
      {assetCode}
      <p className="font-normal text-muted text-sm">{assetName}</p>
    </div>
  ),
};

/** Leads to a tab of the row’s asset. */
export const openAssetColumn = (tab: string): FtTableColumn<OfAsset<object>> => ({
  key: "action",
  header: "",
  render: (row) => <OpenAssetButton row={row} tab={tab} />,
});

const OpenAssetButton = ({ row, tab }: { row: OfAsset<object>; tab: string }) => {
  const router = useWorkspaceRouter();
  return (
    <BoutonIcon
      icon={Eye}
      className="btn-discret"
      aria-label={`Ouvrir ${row.assetName}`}
      onClick={() => router.push(assetPagePath(row.assetUid, tab))}
    >
      Ouvrir
    </BoutonIcon>
  );
};
