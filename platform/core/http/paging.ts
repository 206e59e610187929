import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { queryNumber } from "./inputs";

const pageQuery = v.object({
  offset: v.optional(queryNumber, "0"),
  limit: v.optional(v.pipe(queryNumber, v.minValue(1))),
});

const largestPage = 1000;

/** The page that the query's `offset` and `limit` ask for. Page first, then map the items to their answer. */
export const pageOf = <Row>(rows: readonly Row[], query: object, defaultLimit: number) => {
  const { offset, limit: wanted = defaultLimit } = parseInput(pageQuery, query);
  const limit = Math.min(wanted, largestPage);
  const total = rows.length;
  return { items: rows.slice(offset, offset + limit), limit, offset, total, hasMore: offset + limit < total };
};
