import type { Area } from "@platform/core/area";
import { nextNumber } from "@platform/core/numbering";
import type { Own } from "@platform/core/own";
import * as v from "valibot";
import { movedQuantity, type ProductImportConfiguration } from "@/business/inventaire/records/stock";
import { type ArticlePayload, type ArticleType, articlePayloadSchema } from "@/business/references/records/article";
import { productImportFields } from "@/business/spreadsheets/records/productImportFields";
import { inputConfig, parseInput } from "@/core/records/inputs";
import { articles, categories, units } from "../articles/articleRecords";
import { storeArticle } from "../articles/articles";
import { warehouses } from "../inventaire/depots";
import { addMove } from "../inventaire/moves";
import { mayCreate, mayRead } from "../inventaire/scopes";
import { roundQuantity } from "../inventaire/stock";
import { foldText, type ImportItem } from "./checkSheet";
import { type Importer, importRoutes } from "./importRoutes";
import { priceFault } from "./priceFault";

type ProductField = (typeof productImportFields)[number];

/** A record that a cell can name: by `value`, which the template offers, or else by its code or its name. */
type Choice = { id: number; value: string; code: string | null; name: string };

const path = "/api/inventaire/produits/import";

const articleTypeByLabel: Record<string, ArticleType> = {
  Stockable: "stockable",
  Consommable: "consumable",
  Service: "service",
};

export const productImport: Area = (tools) => {
  tools.get(`${path}/configuration`, mayRead, ({ own }): ProductImportConfiguration => listChoices(own));

  importRoutes(tools, path, mayCreate, productImportFields, ({ own, utilisateur, espace }) =>
    createProductImporter(own, utilisateur.utilisateurId, espace.devise),
  );
};

const listChoices = (own: Own) => {
  const coded = (id: number, code: string, name: string): Choice => ({ id, value: `${code} — ${name}`, code, name });
  const depots = own(warehouses).where({ active: true });
  return {
    categories: own(categories)
      .where({ active: true })
      .map(({ categoryId, code, name }) => coded(categoryId, code, name)),
    units: own(units)
      .all()
      .map(({ id, code, name }) => coded(id, code, name)),
    warehouses: depots.map(({ depotId, code, name }): Choice => {
      const hasNamesake = depots.some((other) => other.depotId !== depotId && foldText(other.name) === foldText(name));
      return { id: depotId, value: hasNamesake ? `${name} (${code ?? `n° ${depotId}`})` : name, code, name };
    }),
  };
};

/** Finds the id that a cell names. A text that several records answer to names none. */
const idFinder = (choices: Choice[]) => {
  const indexes = (["value", "code", "name"] as const).map((key) => {
    const ids = new Map<string, number | null>();
    for (const choice of choices) {
      const text = foldText(choice[key] ?? "");
      if (text) ids.set(text, ids.has(text) ? null : choice.id);
    }
    return ids;
  });
  return (text = "") => indexes.map((ids) => ids.get(foldText(text))).find((id) => id !== undefined) ?? undefined;
};

const createProductImporter = (own: Own, utilisateurId: number, currency: string): Importer<ProductField> => {
  const choices = listChoices(own);
  const findCategory = idFinder(choices.categories);
  const findUnit = idFinder(choices.units);
  const findWarehouse = idFinder(choices.warehouses);
  const stored = own(articles).all();
  const storedSkus = new Set(stored.map(({ sku }) => sku.toLowerCase()));
  const skusInFile = new Set<string>();
  const barcodes = new Set(stored.flatMap(({ active, barcode }) => (active && barcode ? [barcode] : [])));
  const takenReferences = new Set(stored.map(({ reference }) => reference));

  const nextReference = () => {
    let reference = nextNumber(own, "REF", 5);
    while (takenReferences.has(reference)) reference = nextNumber(own, "REF", 5);
    return reference;
  };

  return {
    currency,
    check: (item) => {
      const { categoryCode, unitCode, initialQuantity = 0, initialWarehouseName } = item;
      const barcode = item.active && item.barcode;
      const sku = item.sku?.toLowerCase() ?? "";
      const isService = articleTypeByLabel[item.productType ?? ""] === "service";
      const faults = {
        duplicateSkuInFile: skusInFile.has(sku),
        inventoryProductSkuAlreadyExists: storedSkus.has(sku),
        inventoryProductBarcodeAlreadyExists: barcode && barcodes.has(barcode),
        inventoryCategoryNotFound: categoryCode && !findCategory(categoryCode),
        inventoryUnitNotFound: unitCode && !findUnit(unitCode),
        missingInitialWarehouse: initialQuantity > 0 && !initialWarehouseName && !isService,
        inventoryWarehouseNotFound: initialWarehouseName && !findWarehouse(initialWarehouseName),
        inventoryServiceInitialStockForbidden: initialQuantity > 0 && isService,
      };
      if (sku) skusInFile.add(sku);
      if (barcode) barcodes.add(barcode);
      if (item.reference) takenReferences.add(item.reference);
      const codes = Object.entries(faults).flatMap(([code, isFound]) => (isFound ? [code] : []));
      return [...codes, ...checkTexts(item), ...checkPrices(item, currency), ...checkQuantity(initialQuantity)];
    },

    create: (item) => {
      const input = parseInput(articlePayloadSchema, {
        name: item.name,
        sku: item.sku,
        reference: item.reference ?? nextReference(),
        barcode: item.barcode,
        articleType: articleTypeByLabel[item.productType ?? ""],
        categoryId: findCategory(item.categoryCode),
        unitId: findUnit(item.unitCode),
        salePrice: item.salePrice,
        costPrice: item.costPrice,
        saleDescription: item.saleDescription,
        purchaseDescription: item.purchaseDescription,
        active: item.active,
      } satisfies Partial<Record<keyof ArticlePayload, unknown>>);
      // Only an active product takes a move, so an inactive one is archived after its initial stock.
      const { id } = storeArticle(own, { ...input, active: true, minStock: item.minStock });
      const toWarehouseId = findWarehouse(item.initialWarehouseName);
      if (item.initialQuantity && toWarehouseId) {
        const move = { produitId: id, quantity: item.initialQuantity, toWarehouseId, note: "Stock initial importé" };
        addMove(own, { moveType: "in", ...move }, utilisateurId);
      }
      if (!input.active) own(articles).change(id, { active: false });
      return { id };
    },
  };
};

/** The texts that the product form would refuse: those that are too long. */
const checkTexts = (item: ImportItem<ProductField>) => {
  const { issues = [] } = v.safeParse(articlePayloadSchema, item, inputConfig);
  return issues.flatMap((issue) => {
    const field = productImportFields.find(({ key }) => key === v.getDotPath(issue));
    return field && issue.type === "max_length" ? [`« ${field.label} » : ${issue.message}`] : [];
  });
};

const checkPrices = (item: ImportItem<ProductField>, currency: string) =>
  productImportFields.flatMap(({ key, label }) => {
    const fault = key === "salePrice" || key === "costPrice" ? priceFault(item[key], currency) : null;
    return fault ? [`« ${label} » : ${fault}`] : [];
  });

const receivedQuantity = movedQuantity("invalidInitialQuantity");

/** An initial stock follows the rules of a reception. Rounded first, since a formula may give 0.30000000000000004. */
const checkQuantity = (quantity: number) => {
  if (quantity === 0) return [];
  const { issues = [] } = v.safeParse(receivedQuantity, roundQuantity(quantity), inputConfig);
  return issues.map(({ message }) => message);
};
