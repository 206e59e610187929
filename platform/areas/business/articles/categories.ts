/*
 * Lists, creates, changes and archives the product categories, which form a tree through parentId.
 * Creation and change both pass through checkCategory, which keeps codes unique and the tree free
 * of loops. The routes that change or archive a category first call requireEditable, which turns
 * system categories away.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import {
  type ProductCategory,
  type ProductCategoryPayload,
  productCategoryPayloadSchema,
} from "@/business/references/records/article";
import { parseInput } from "@/core/records/inputs";
import { categories, type StoredCategory } from "./articleRecords";
import { referenceScope, references } from "./referenceScope";

const path = `${references}/article-categories`;

export const categoryRoutes: Area = ({ get, post, patch }) => {
  get(path, referenceScope("read"), ({ own }) => own(categories).all().map(toCategory));

  post(path, referenceScope("create"), ({ own, body }) =>
    toCategory(addCategory(own, parseInput(productCategoryPayloadSchema, body))),
  );

  patch(`${path}/:id`, referenceScope("update"), ({ own, params, body }) => {
    const before = requireEditable(own, params.id);
    const input = parseInput(productCategoryPayloadSchema, body);
    checkCategory(own, input, before);
    return toCategory(own(categories).change(before.categoryId, input));
  });

  post(`${path}/:id/archive`, referenceScope("update"), ({ own, params }) =>
    toCategory(archiveCategory(own, requireEditable(own, params.id))),
  );
};

export const addCategory = (
  own: Own,
  input: ProductCategoryPayload,
  categoryType: ProductCategory["categoryType"] = "custom",
) => {
  // The type comes from the calling code, and the creation route passes none, so what a user
  // creates is "custom".
  checkCategory(own, input);
  return own(categories).add({ ...input, categoryType, active: true });
};

/**
 * Only the flag of this one category changes; its subcategories and articles keep pointing to it.
 * The system check is left to the caller.
 */
export const archiveCategory = (own: Own, { categoryId }: StoredCategory) =>
  own(categories).change(categoryId, { active: false });

const requireEditable = (own: Own, id: string | undefined) => {
  const category = own(categories).require(id, "Cette catégorie n’existe pas.");
  if (category.categoryType === "system")
    throw new Refusal(409, "invalidState", "Une catégorie système ne peut être ni modifiée ni archivée.");
  return category;
};

/** A category may stay under a parent that has been archived since, but not move under one. */
const checkCategory = (own: Own, { code, parentId }: ProductCategoryPayload, before?: StoredCategory) => {
  // Archived categories are searched too, so archiving one does not free its code.
  if (code !== before?.code && own(categories).find({ code }))
    throw invalidField("code", "Une autre catégorie porte déjà ce code.");
  if (parentId === null || parentId === before?.parentId) return;

  const parent = own(categories).get(parentId);
  if (!parent?.active) throw invalidField("parentId", "Choisissez une catégorie parente active.");
  // Climbs from the new parent to the root and refuses if it meets the category being moved.
  // ALIMENTATION under EPICES is caught at the third step: EPICES, EPICERIE, ALIMENTATION. A new
  // category has no id yet, so nothing can match.
  for (let above: StoredCategory | undefined = parent; above; above = own(categories).get(above.parentId))
    if (above.categoryId === before?.categoryId)
      throw invalidField(
        "parentId",
        "Une catégorie ne peut pas être placée dans elle-même ni dans l’une de ses sous-catégories.",
      );
};

const toCategory = ({ espaceId, ...category }: StoredCategory): ProductCategory => category;
