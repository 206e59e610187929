/*
 * Lists, creates, edits and switches on or off the asset categories of one business. Creation and
 * editing both read their input through readCategory, which checks the type and the code, and
 * every route answers through toCategory, which adds the type's name and the counts. Changes to an
 * existing row first pass requireEditableCategory, which keeps system categories as they are.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { type AssetCategory, assetCategorySchema } from "@/modules/assets/records/category";
import { assetCategories, assetCustomFields, assets, assetTypes, type StoredAssetCategory } from "../collections";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { activations, listInOrder, refuseSystemRow, requireFreeCode } from "./rules";

const path = "/api/assets/categories";

export const categoryRoutes: Area = ({ get, post, patch }) => {
  get(path, mayRead, ({ own, query }) => {
    // The categories of an inactive type keep their own state, but no new asset can take them.
    const isUsable = ({ active, typeId }: StoredAssetCategory) => active && own(assetTypes).require(typeId).active;
    return listInOrder(own(assetCategories).all(), query, isUsable).map((category) => toCategory(own, category));
  });

  // isDefault comes after the spread, so a body can't create a system category.
  post(path, mayCreate, ({ own, body }) =>
    toCategory(own, own(assetCategories).add({ ...readCategory(own, body), isDefault: false })),
  );

  patch(`${path}/:id`, mayChange, ({ own, params, body }) => {
    const before = requireEditableCategory(own, params.id);
    return toCategory(own, own(assetCategories).change(before.id, readCategory(own, body, before)));
  });

  // Registers one route per action. Only `active` is written and readCategory isn't involved, so
  // the state of the category's type plays no part here.
  for (const [action, active] of activations)
    post(`${path}/:id/${action}`, mayChange, ({ own, params }) =>
      toCategory(own, own(assetCategories).change(requireEditableCategory(own, params.id).id, { active })),
    );
};

const requireEditableCategory = (own: Own, id: string | undefined) =>
  refuseSystemRow(
    own(assetCategories).require(id, "Cette catégorie n’existe pas."),
    "Une catégorie système ne peut pas être modifiée.",
  );

const readCategory = (own: Own, body: unknown, before?: StoredAssetCategory) => {
  const input = parseInput(assetCategorySchema, body);
  // The type is checked only when it differs. A new category has no `before`, so its type must be
  // active; an existing one can still be renamed after its type was switched off.
  if (input.typeId !== before?.typeId) {
    if (!own(assetTypes).get(input.typeId)?.active)
      throw invalidField("typeId", "Choisissez un type actif de votre espace.");
    // A single asset is enough to hold a category to its type.
    if (before && own(assets).find({ categoryId: before.id }))
      throw invalidField("typeId", "Cette catégorie contient des assets : elle ne peut pas changer de type.");
  }
  // Passing the category's own id keeps an edit that leaves the code unchanged from clashing with
  // itself.
  requireFreeCode(own(assetCategories).all(), input.code, "Une autre catégorie porte déjà ce code.", before?.id);
  return input;
};

/**
 * The counts are worked out at each answer rather than stored, and espaceId is left out. The type
 * must still exist, or a listing that contains the category fails as a whole.
 */
const toCategory = (own: Own, { espaceId, ...category }: StoredAssetCategory): AssetCategory => ({
  ...category,
  typeName: own(assetTypes).require(category.typeId).name,
  assetCount: own(assets).where({ categoryId: category.id }).length,
  customFieldCount: own(assetCustomFields).where({ categoryId: category.id }).length,
});
