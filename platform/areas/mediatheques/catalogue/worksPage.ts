/*
 * Checks the page asked for and cuts it out of a list already filtered and sorted.
 */
import { queryNumber } from "@platform/core/http/inputs";
import * as v from "valibot";

/** The page that a list of works is asked for, from 1. */
export const worksPageQuery = {
  page: v.optional(v.pipe(queryNumber, v.minValue(1), v.maxValue(100_000)), "1"),
  pageSize: v.optional(v.pipe(queryNumber, v.minValue(1), v.maxValue(100)), "24"),
};

type PageRequest = { page: number; pageSize: number };

/**
 * Page 3 of 50 works by 24 slices 48 to 72 and gives the last two. A page past the end has no
 * items but the true totals.
 */
export const worksPageOf = <Work, Item>(
  works: readonly Work[],
  { page, pageSize }: PageRequest,
  toItem: (work: Work) => Item,
) => ({
  items: works.slice((page - 1) * pageSize, page * pageSize).map(toItem),
  page,
  pageSize,
  total: works.length,
  totalPages: Math.ceil(works.length / pageSize),
});
