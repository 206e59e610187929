/*
 * Lists the fixed assets known to accounting, with their original price, accumulated depreciation
 * and net value. One query feeds the whole page: the refresh button reloads it, the workspace
 * frame shows its reloads, and QueryView chooses between waiting, empty and filled. The page only
 * reads; the net value is the one received, not a subtraction made here.
 */
import { Building2 } from "lucide-react";
import { assetDepreciationMethodLabel } from "@/modules/assets/records/labels";
import { AssetStatusBadge } from "@/modules/assets/widgets/AssetStatusBadge";
import { QueryView } from "@/ui/data/QueryView";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useAccountingAssets } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { formatFigure } from "../frame/formatFigure";
import type { AccountingAsset } from "../records/asset";

/**
 * Declared outside the component, so that each render hands the table the same array.
 */
const columns: FtTableColumn<AccountingAsset>[] = [
  { key: "code", header: "Code", label: "", isDetail: true, render: ({ code }) => code },
  { key: "name", header: "Immobilisation", label: "", isName: true, isWide: true, render: ({ name }) => name },
  {
    key: "purchasePrice",
    header: "Valeur d’origine",
    isNumber: true,
    // Null means that no price was recorded, which differs from a price of zero: null gives "Non
    // renseignée", 0 gives "0".
    render: ({ purchasePrice }) => (purchasePrice === null ? "Non renseignée" : formatFigure(purchasePrice)),
  },
  {
    key: "depreciation",
    header: "Amortissement cumulé",
    isNumber: true,
    // No null case here or in the net value: both fields go straight to formatFigure as numbers.
    render: ({ accumulatedDepreciation }) => formatFigure(accumulatedDepreciation),
  },
  { key: "value", header: "Valeur nette", isNumber: true, render: ({ currentValue }) => formatFigure(currentValue) },
  {
    key: "method",
    header: "Méthode",
    render: ({ depreciationMethod }) => assetDepreciationMethodLabel(depreciationMethod),
  },
  { key: "status", header: "État", render: AssetStatusBadge },
];

const AccountingAssetsPage = () => {
  // Shared by the button, the frame and QueryView. The frame gets isRefetching, which is about
  // reloads after a first answer; the wait for that first answer has its own text in QueryView.
  const assets = useAccountingAssets();
  return (
    <AccountingWorkspace
      title="Immobilisations"
      description="Suivez la valeur de vos immobilisations et leurs amortissements."
      actions={<RefreshButton queries={[assets]} />}
      loading={assets.isRefetching}
    >
      <QueryView
        query={assets}
        loading="Chargement de la comptabilité"
        empty={
          <EmptyState
            icon={Building2}
            titre="Aucune immobilisation"
            text="Vos immobilisations apparaîtront ici avec leurs amortissements."
          />
        }
      >
        {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ assetId }) => assetId} />}
      </QueryView>
    </AccountingWorkspace>
  );
};

export default AccountingAssetsPage;
