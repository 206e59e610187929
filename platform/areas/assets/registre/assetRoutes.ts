/*
 * Serves the list of assets, the creation of one, its full bundle and its QR code. Each route
 * names the right it needs, and its input passes a schema or a lookup by uid before it is used.
 * The list narrows the workspace’s assets by filters, then by search, sorts what is left and cuts
 * out one page. Figures are computed from the records at that moment, for the page shown, and for
 * every match when the order is by value.
 */
import { personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { choice, queryNumber } from "@platform/core/http/inputs";
import type { Own } from "@platform/core/own";
import { qrCodePng } from "@platform/core/qrCode";
import * as v from "valibot";
import { optionField, parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import { type AssetListResult, type AssetSort, assetCreateSchema, assetSorts } from "@/modules/assets/records/asset";
import { assetStatusLabel } from "@/modules/assets/records/labels";
import { assetStatusWords } from "@/modules/assets/records/words";
import { lieuRecords } from "../../workspace/lieux";
import { assets, assetTypes, requireAsset, type StoredAsset } from "../collections";
import { figuresReader } from "../figures/figures";
import { mayCreate, mayRead } from "../scopes";
import { latestFirst, toAsset, toBundle } from "./answers";
import { addAsset } from "./assetWrites";

/**
 * Reads a comma-separated parameter: "3,,5" gives 3 and 5, and an absent or empty one gives an
 * empty list, which the route takes as no filter. One item that its schema refuses makes the whole
 * query fail.
 */
const listOf = <Item>(item: v.GenericSchema<string, Item>) =>
  v.pipe(
    v.optional(v.string(), ""),
    v.transform((text) => text.split(",").filter(Boolean)),
    v.array(item),
  );

/**
 * Defaults are texts because they pass through the same parsing as a typed value. A page below 1
 * becomes 1 and a limit of 500 becomes 100, but a limit of 0 is refused instead of corrected.
 */
const listQuery = v.object({
  search: v.optional(v.string()),
  status: listOf(v.pipe(v.string(), optionField(assetStatusWords))),
  typeId: listOf(queryNumber),
  categoryId: listOf(queryNumber),
  page: v.optional(v.pipe(queryNumber, v.toMinValue(1)), "1"),
  limit: v.optional(v.pipe(queryNumber, v.minValue(1), v.toMaxValue(100)), "12"),
  sort: v.optional(choice(assetSorts), "updatedAt"),
});

export const assetRoutes: Area = ({ get, post }) => {
  get(
    "/api/assets",
    mayRead,
    (context): AssetListResult => {
      const { own, store, query } = context;
      // What remains after the named parameters is the three filter lists.
      const { search, page, limit, sort, ...filters } = parseInput(listQuery, query);
      // An empty list lets every value through. An asset must pass all three filters, but matching
      // one value within each is enough.
      const allows = <Value>(wanted: Value[], value: Value) => wanted.length === 0 || wanted.includes(value);
      const filtered = own(assets).where(
        ({ status, typeId, categoryId }) =>
          allows(filters.status, status) && allows(filters.typeId, typeId) && allows(filters.categoryId, categoryId),
      );
      // The place and the owner are searched by name, so they are looked up for each asset that
      // passed the filters.
      const found = searchRows(filtered, search, (asset) => {
        const owner = store(utilisateurs).get(asset.ownerId);
        return [
          asset.code,
          asset.name,
          asset.serialNumber,
          asset.brand,
          asset.model,
          asset.barcodeValue,
          asset.vehiclePlate,
          own(lieuRecords).get(asset.locationId)?.nom,
          owner && personName(owner),
        ];
      });
      const figuresOf = figuresReader(own);
      // Page 3 with a limit of 12 takes positions 24 to 35. Sorting has to come before the cut,
      // and the figures after it, so that they are computed for the shown assets alone. A page
      // past the end gives no items, while the total still counts all matches.
      const items = sortAssets(own, found, sort)
        .slice((page - 1) * limit, page * limit)
        .map((asset) => toAsset(context, asset, figuresOf(asset).financial));
      return { items, total: found.length };
    },
    { repeatable: ["status", "typeId", "categoryId"] },
  );

  post("/api/assets", mayCreate, (context) => {
    // The new asset is read back through its bundle, so the answer has the same shape and figures
    // as the one that reads an asset.
    const { id } = addAsset(context.own, parseInput(assetCreateSchema, context.body));
    return toBundle(context, id).asset;
  });

  get("/api/assets/:uid", mayRead, (context) => toBundle(context, requireAsset(context.own, context.params.uid).id));

  // The picture encodes the asset’s code, not its uid, so it changes when the code does.
  get("/api/assets/:uid/qr-code", mayRead, ({ own, params, reply }) => {
    const picture = qrCodePng(requireAsset(own, params.uid).code);
    return reply.type("image/png").send(picture);
  });
};

/**
 * Digits inside a text compare as numbers: A-2 comes before A-10.
 */
const alphabet = new Intl.Collator("fr", { numeric: true });

/** Texts in alphabetical order; dates and values from the latest and the highest. */
const sortAssets = (own: Own, rows: readonly StoredAsset[], sort: AssetSort) => {
  // The sort key is also the field name here. Dates compare as texts, and equal ones put the
  // highest id first.
  if (sort === "updatedAt" || sort === "purchaseDate") return latestFirst(rows, (asset) => asset[sort]);
  // Each value is computed once and carried along, since a comparison runs many times per asset
  // during a sort.
  if (sort === "currentValue") {
    const figuresOf = figuresReader(own);
    return rows
      .map((asset) => ({ asset, value: figuresOf(asset).financial.currentValue }))
      .sort((one, other) => other.value - one.value)
      .map(({ asset }) => asset);
  }
  // Types and statuses are ordered by the words a reader sees, not by id or stored key. For the
  // other sorts the key is again the name of the field.
  const textOf = (asset: StoredAsset) => {
    if (sort === "type") return own(assetTypes).require(asset.typeId).name;
    return sort === "status" ? assetStatusLabel(asset.status) : asset[sort];
  };
  return [...rows].sort((one, other) => alphabet.compare(textOf(one), textOf(other)));
};
