import type { Own } from "@platform/core/own";
import { type AssetUpgrade, capitalizedAmountOf } from "@/modules/assets/records/repair";
import { entries } from "../../comptabilite/books/collections";
import { cancelOperation, postOperation } from "../../comptabilite/books/postOperation";
import { isIntegrationActive } from "../../workspace/modules/espaceModules";
import type { StoredAsset } from "../collections";

const integration = "assetsToAccounting";

const sourceOf = ({ id }: StoredAsset) => ({ sourceModule: "assets", sourceEntityType: "asset", sourceEntityId: id });

/** The price is owed to the supplier. Without one, it waits in the suspense account until somebody says how it was paid. */
export const postPurchase = (own: Own, asset: StoredAsset) => {
  const { code, name, purchaseDate, purchasePrice, supplierPartnerId } = asset;
  postOperation(own, {
    integration,
    source: sourceOf(asset),
    journal: supplierPartnerId ? "purchase" : "general",
    date: purchaseDate,
    reference: code,
    description: `Achat de ${name}`,
    partner: supplierPartnerId ? { partenaireId: supplierPartnerId, type: "supplier" } : undefined,
    lines: [
      { account: "fixedAssets", debit: purchasePrice },
      { account: supplierPartnerId ? "suppliers" : "suspense", credit: purchasePrice },
    ],
  });
};

/** The books depreciate what an upgrade adds to an asset, so they must hold it too. Posted once. */
export const postUpgrade = (own: Own, asset: StoredAsset, upgrade: AssetUpgrade) => {
  const source = { sourceModule: "assets", sourceEntityType: "upgrade", sourceEntityId: upgrade.id };
  if (own(entries).find(source)) return;
  const amount = capitalizedAmountOf(upgrade);
  postOperation(own, {
    integration,
    source,
    journal: "general",
    date: upgrade.upgradeDate,
    reference: asset.code,
    description: `${upgrade.title}, ${asset.name}`,
    lines: [
      { account: "fixedAssets", debit: amount },
      { account: "suspense", credit: amount },
    ],
  });
};

/** A corrected price or date replaces the entry. A purchase that was kept out of the books stays out. */
export const correctPurchase = (own: Own, before: StoredAsset, after: StoredAsset, today: string) => {
  if (!isIntegrationActive(own, integration)) return;
  if (before.purchasePrice > 0 && !own(entries).find(sourceOf(before))) return;
  cancelOperation(own, sourceOf(before), today, after.purchaseDate);
  postPurchase(own, after);
};
