/*
 * Gives the workspace’s assets as a spreadsheet to download. The assets are sorted, cut to the
 * asked number, and only then completed with their computed figures and next maintenance. The
 * workbook’s writer receives those rows and whether the caller’s role may update assets.
 */
import type { Area } from "@platform/core/area";
import { isGranted } from "@platform/core/auth/rolePermissions";
import { queryNumber } from "@platform/core/http/inputs";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { assets } from "../collections";
import { figuresReader } from "../figures/figures";
import { nextMaintenanceReader } from "../figures/nextMaintenance";
import { latestFirst, toAsset } from "../registre/answers";
import { mayRead } from "../scopes";

/**
 * 100 rows unless asked otherwise: a limit of 5000 is lowered to 1000, and 0 is refused.
 */
const exportQuery = v.object({ limit: v.optional(v.pipe(queryNumber, v.minValue(1), v.toMaxValue(1000)), "100") });

/** The assets in the register’s own order: the last changed first. Licence keys are for those who may change them. */
export const assetExport: Area = ({ withoutTransaction }) => {
  withoutTransaction.get("/api/assets/exports/xlsx", mayRead, async (context) => {
    const { own, membre, query, reply } = context;
    const { limit } = parseInput(exportQuery, query);
    // Imported lazily, to keep the spreadsheet writer out of the platform’s start.
    const { writeAssetsWorkbook } = await import("./writeAssetsWorkbook");
    // Both readers are made once, before the rows. The maintenance one gathers its events when it
    // is made, so making it for each asset would repeat that query up to 1000 times.
    const figuresOf = figuresReader(own);
    const nextMaintenanceOf = nextMaintenanceReader(own);
    // The later spreads win: what `toAsset` gives replaces the stored fields, and the computed day
    // of maintenance replaces the planned date on the record, which may already have been
    // answered.
    const rows = latestFirst(own(assets).all(), ({ updatedAt }) => updatedAt)
      .slice(0, limit)
      .map((asset) => ({
        ...asset,
        ...toAsset(context, asset, figuresOf(asset).financial),
        nextMaintenanceDate: nextMaintenanceOf(asset),
      }));
    return reply
      .type("application/vnd.openxmlformats-officedocument.spreadsheetml.sheet")
      .header("content-disposition", 'attachment; filename="assets.xlsx"')
      .send(writeAssetsWorkbook(rows, isGranted(membre.role, "assets.update")));
  });
};
