/*
 * Merges two pages that share work 2 and expects three works, with "B′" standing where "B" first
 * stood.
 */
import { expect, test } from "vitest";
import { mergeWorks } from "./mergeWorks";

test("a work that comes again on a later page keeps its place and takes the later content", () => {
  const work = (entityId: number, titre: string) => ({ entityType: "movie" as const, entityId, titre });
  const pages = [{ items: [work(1, "A"), work(2, "B")] }, { items: [work(2, "B′"), work(3, "C")] }];
  expect(mergeWorks(pages).map(({ titre }) => titre)).toEqual(["A", "B′", "C"]);
});
