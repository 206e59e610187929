import type { Area } from "@platform/core/area";
import type { AccountingAsset } from "@/modules/comptabilite/records/asset";
import { assets } from "../../assets/collections";
import { figuresReader } from "../../assets/figures/figures";
import { mayRead } from "../scopes";

/** The register of the assets module, with the figures that it computes. */
export const accountingAssetRoutes: Area = ({ get }) =>
  get("/api/comptabilite/assets", mayRead, ({ own }) => {
    const figuresOf = figuresReader(own);
    return own(assets)
      .all()
      .map((asset): AccountingAsset => {
        const { id, code, name, purchasePrice, depreciationMethod, status } = asset;
        const { accumulatedDepreciation, currentValue } = figuresOf(asset).financial;
        return {
          assetId: id,
          code,
          name,
          purchasePrice,
          accumulatedDepreciation,
          currentValue,
          depreciationMethod,
          status,
        };
      });
  });
