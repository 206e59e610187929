import type { ProductCategory } from "../../references/records/article";

/** A category that comes without the field is active. */
export const isArchived = ({ active }: ProductCategory) => active === false;

/** The categories that can be a parent: not an archived one, nor the edited one or any of its descendants. */
export const listParentChoices = (categories: readonly ProductCategory[], edited?: ProductCategory) => {
  const branch = new Set(edited && [edited.categoryId]);
  // A set's iterator also visits what is added on the way.
  for (const ancestorId of branch) {
    for (const { categoryId, parentId } of categories) if (parentId === ancestorId) branch.add(categoryId);
  }
  return categories.filter((category) => !isArchived(category) && !branch.has(category.categoryId));
};
