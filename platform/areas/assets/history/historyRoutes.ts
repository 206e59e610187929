/*
 * Answers for what has happened to assets: lists of repairs and transfers over the whole
 * workspace, and the recording of a repair, an upgrade or a transfer on one asset. A list is
 * sorted by the day of the fact, cut to the asked length, then given the names of its assets. A
 * recording resolves the asset, parses the body and hands both to the writes, which hold the rules
 * that depend on stored records.
 */
import type { Area } from "@platform/core/area";
import { queryNumber } from "@platform/core/http/inputs";
import type { Own } from "@platform/core/own";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import type { OfAsset } from "@/modules/assets/records/asset";
import { assetRepairSchema, assetUpgradeSchema } from "@/modules/assets/records/repair";
import { assetTransferSchema } from "@/modules/assets/records/transfer";
import { assetRepairs, assets, assetTransfers, requireAsset } from "../collections";
import { withWholeCost } from "../figures/figures";
import { latestFirst } from "../registre/answers";
import { mayChange, mayRead } from "../scopes";
import { addRepair, addTransfer, addUpgrade } from "./historyWrites";

export const historyRoutes: Area = ({ get, post }) => {
  get("/api/assets/repairs", mayRead, ({ own, query }) => {
    // Sorting comes before the cut in `withAssets`; the other way round, the limit would keep
    // arbitrary rows instead of the latest.
    const repairs = latestFirst(own(assetRepairs).all(), ({ repairDate }) => repairDate);
    // The stored cost leaves the parts out, so the whole cost is put in its place, and only for
    // the rows that are kept.
    return withAssets(own, repairs, query).map(withWholeCost);
  });

  get("/api/assets/transfers", mayRead, ({ own, query }) => {
    const transfers = latestFirst(own(assetTransfers).all(), ({ transferDate }) => transferDate);
    return withAssets(own, transfers, query);
  });

  // No day is passed to the writes here, so they take the workspace’s current day.
  post("/api/assets/:uid/repairs", mayChange, ({ own, params, body }) =>
    addRepair(own, requireAsset(own, params.uid), parseInput(assetRepairSchema, body)),
  );

  post("/api/assets/:uid/upgrades", mayChange, ({ own, params, body }) =>
    addUpgrade(own, requireAsset(own, params.uid), parseInput(assetUpgradeSchema, body)),
  );

  // The whole context is passed on because naming an owner takes `store`, beyond the workspace’s
  // own records.
  post("/api/assets/:uid/transfers", mayChange, (context) => {
    const { own, params, body } = context;
    return addTransfer(context, requireAsset(own, params.uid), parseInput(assetTransferSchema, body));
  });
};

/**
 * Without a limit, 100 rows are given. A limit of 500 is lowered to 100, while 0 is refused. The
 * default is text because it goes through the same parsing as the query.
 */
const limitQuery = v.object({ limit: v.optional(v.pipe(queryNumber, v.minValue(1), v.toMaxValue(100)), "100") });

/** The first rows, as many as the query asks for, each with the asset that it belongs to. */
const withAssets = <Row extends { assetId: number }>(own: Own, rows: Row[], query: unknown): OfAsset<Row>[] =>
  rows.slice(0, parseInput(limitQuery, query).limit).map((row) => {
    const { uid, code, name } = own(assets).require(row.assetId);
    return { ...row, assetUid: uid, assetCode: code, assetName: name };
  });
