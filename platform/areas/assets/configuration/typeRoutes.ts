/*
 * Serves the list of asset types and the writes on them. A write reads its body through readType,
 * which also checks that the code is free, and a change to an existing type first passes
 * requireEditableType, which refuses system types. Answers go through toType, which adds the
 * counts of categories and assets.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { parseInput } from "@/core/records/inputs";
import { type AssetType, assetTypeSchema } from "@/modules/assets/records/assetType";
import { assetCategories, assets, assetTypes, type StoredAssetType } from "../collections";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { activations, listInOrder, refuseSystemRow, requireFreeCode } from "./rules";

const path = "/api/assets/types";

/** An asset takes its type’s defaults when it is registered, and keeps its type when that is deactivated. */
export const typeRoutes: Area = ({ get, post, patch }) => {
  get(path, mayRead, ({ own, query }) =>
    listInOrder(own(assetTypes).all(), query, ({ active }) => active).map((type) => toType(own, type)),
  );

  // isDefault comes after the parsed body, so a posted type is never a system type, whatever the
  // body says.
  post(path, mayCreate, ({ own, body }) =>
    toType(own, own(assetTypes).add({ ...readType(own, body), isDefault: false })),
  );

  patch(`${path}/:id`, mayChange, ({ own, params, body }) => {
    // Comes before the body is read: an unknown or system type is refused even when the body is
    // invalid too.
    const { id } = requireEditableType(own, params.id);
    const type = own(assetTypes).change(id, readType(own, body, id));
    // It may have switched their depreciation on or off.
    for (const asset of own(assets).where({ typeId: id })) own(assets).change(asset.id, { depreciationBookedIn: null });
    return toType(own, type);
  });

  // Registers one route per action. A system type is refused for both, reactivation included.
  for (const [action, active] of activations)
    post(`${path}/:id/${action}`, mayChange, ({ own, params }) =>
      toType(own, own(assetTypes).change(requireEditableType(own, params.id).id, { active })),
    );
};

const requireEditableType = (own: Own, id: string | undefined) =>
  refuseSystemRow(own(assetTypes).require(id, "Ce type n’existe pas."), "Un type système ne peut pas être modifié.");

/**
 * Without `id`, any row with the same code is a conflict. With it, the type being changed is left
 * out of the comparison and can keep its own code.
 */
const readType = (own: Own, body: unknown, id?: number) => {
  const input = parseInput(assetTypeSchema, body);
  requireFreeCode(own(assetTypes).all(), input.code, "Un autre type porte déjà ce code.", id);
  return input;
};

/**
 * The counts are taken at each reading and include inactive categories and sold assets, since
 * nothing but the type is filtered on.
 */
const toType = (own: Own, { espaceId, ...type }: StoredAssetType): AssetType => ({
  ...type,
  categoryCount: own(assetCategories).where({ typeId: type.id }).length,
  assetCount: own(assets).where({ typeId: type.id }).length,
});
