import type { Area } from "@platform/core/area";
import { sumAmounts } from "@/core/values/amounts";
import type { AccountingAsset } from "@/modules/comptabilite/records/asset";
import { assets } from "../../assets/collections";
import { figuresReader } from "../../assets/figures/figures";
import { mayRead } from "../scopes";

/** The register of the assets module, as the books value it: without regard to a value that somebody has set by hand. */
export const accountingAssetRoutes: Area = ({ get }) =>
  get("/api/comptabilite/assets", mayRead, ({ own }) => {
    const figuresOf = figuresReader(own);
    return own(assets)
      .all()
      .map((asset): AccountingAsset => {
        const { id, code, name, purchasePrice, depreciationMethod, status } = asset;
        const { capitalizedUpgrades, accumulatedDepreciation, calculatedValue } = figuresOf(asset).financial;
        return {
          assetId: id,
          code,
          name,
          purchasePrice: sumAmounts([purchasePrice, capitalizedUpgrades]),
          accumulatedDepreciation,
          currentValue: calculatedValue,
          depreciationMethod,
          status,
        };
      });
  });
