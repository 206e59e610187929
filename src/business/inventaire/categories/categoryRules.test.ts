import { expect, test } from "vitest";
import type { ProductCategory } from "../../references/records/article";
import { listParentChoices } from "./categoryRules";

const categoryOf = (categoryId: number, parentId: number | null, active = true): ProductCategory => ({
  categoryId,
  parentId,
  active,
  name: `Rayon ${categoryId}`,
  code: `R${categoryId}`,
  description: null,
  categoryType: "custom",
});

// 1 holds 2, which holds the archived 3, which holds 4; 5 stands alone. A child may come before its parent.
const categories = [
  categoryOf(4, 3),
  categoryOf(1, null),
  categoryOf(2, 1),
  categoryOf(3, 2, false),
  categoryOf(5, null),
];

test.each([
  [undefined, [4, 1, 2, 5]],
  [1, [5]],
  [2, [1, 5]],
  [4, [1, 2, 5]],
])("the parents offered to category %s are %j", (editedId, expected) => {
  const edited = categories.find(({ categoryId }) => categoryId === editedId);
  expect(listParentChoices(categories, edited).map(({ categoryId }) => categoryId)).toEqual(expected);
});
