/*
 * Lists the closed periods, latest first, each with its result and its number of entries. The
 * figures are computed from the posted lines at each request, not read from the period.
 */
import type { Area } from "@platform/core/area";
import type { ClosingOperation } from "@/modules/comptabilite/records/closing";
import { postedLines } from "../books/balances";
import { periods } from "../books/collections";
import { byStartDate } from "../books/periods";
import { mayRead } from "../scopes";
import { resultFigures } from "./resultFigures";

export const closingRoutes: Area = ({ get }) => {
  get("/api/comptabilite/closing", mayRead, ({ own }) =>
    own(periods)
      .where({ status: "closed" })
      .sort(byStartDate)
      .reverse()
      .map(({ periodId, name, startDate, endDate, closedAt = null }): ClosingOperation => {
        const lines = postedLines(own, { startDate, endDate });
        // An entry has several lines, so distinct entry ids are counted: three lines of one entry
        // add one.
        const entryCount = new Set(lines.map(({ entry }) => entry.entryId)).size;
        return { periodId, name, startDate, endDate, closedAt, entryCount, ...resultFigures(lines) };
      }),
  );
};
