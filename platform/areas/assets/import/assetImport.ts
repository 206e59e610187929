/*
 * Turns the rows of a spreadsheet into assets through the shared import routes, which drive the
 * importer made here. Each row is first checked, which gives messages for the user, and is later
 * created through the same path as a single registration. The importer remembers the references
 * and serial numbers it has met, so a row is judged against the register and against the rows
 * above it. Types and places may come by name, and are resolved to ids in both steps.
 */
import type { Area } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import type { EspaceCaller } from "@platform/core/scopes";
import * as v from "valibot";
import type { ImportField } from "@/business/spreadsheets/records/importPreview";
import { inputConfig, parseInput, recordId, trimmedText, wholeNumber } from "@/core/records/inputs";
import { wordOf } from "@/core/values/words";
import { assetUpdateSchema } from "@/modules/assets/records/asset";
import { assetImportFields, createTypeHint } from "@/modules/assets/records/assetImportFields";
import { dateField } from "@/modules/assets/records/fields";
import { foldText, type ImportItem } from "../../business/import/checkSheet";
import { type Importer, importRoutes } from "../../business/import/importRoutes";
import { priceFault } from "../../business/import/priceFault";
import { lieuRecords } from "../../workspace/lieux";
import { assetCategories, assets, assetTypes, type StoredAsset } from "../collections";
import { addAsset, draftAsset, type NewAsset, nextReference } from "../registre/assetWrites";
import { mayCreate } from "../scopes";

type AssetField = (typeof assetImportFields)[number];
type Row = ImportItem<AssetField>;

const quantity = v.pipe(v.number(), v.minValue(0, "La quantité doit être positive."));

/** The rules of an asset’s forms, and those of the fields that only a spreadsheet brings. */
const cellsSchema = v.partial(
  v.object({
    ...assetUpdateSchema.entries,
    supplierPartnerId: recordId(),
    macAddress: trimmedText(60),
    licenseKey: trimmedText(500),
    vehiclePlate: trimmedText(40),
    nextMaintenanceDate: dateField,
    maintenanceFrequencyDays: wholeNumber(0, 36_500),
    stockTracking: v.boolean(),
    stockQuantity: quantity,
    stockMinimum: quantity,
  }),
);
/**
 * The cells are checked with everything optional, so that each fault gets its own message. This
 * stricter form then says whether a row is complete enough to become an asset.
 */
const rowSchema = v.required(cellsSchema, ["name", "purchaseDate", "purchasePrice"]);

export const assetImport: Area = (tools) =>
  importRoutes(tools, "/api/assets/imports", mayCreate, assetImportFields, createImporter, {
    mostRows: 1000,
    commitPath: "/api/assets/imports/commit",
  });

/**
 * The sets below belong to one importer and fill up as rows are checked, so an importer kept for a
 * second file would take its rows for repeats of the first.
 */
const createImporter = ({ own, espace: { devise } }: EspaceCaller): Importer<AssetField> => {
  const today = todayOf(own);
  // Filled by `check` and read by `create`: every row has to be checked before the first is
  // created, or a generated reference could take one found further down.
  const codesInFile = new Set<string>();
  /** Of the register and of the rows above. */
  const serials = new Set(own(assets).all().map(serialOf));

  return {
    currency: devise,
    check: (row) => {
      const { issues = [] } = v.safeParse(cellsSchema, row, inputConfig);
      const errors = issues.map((issue) => aboutField(v.getDotPath(issue), issue.message));
      // Whether an amount suits the currency depends on the workspace, which the schema doesn’t
      // know.
      for (const key of ["purchasePrice", "residualValueAmount"] as const) {
        const fault = priceFault(row[key], devise);
        if (fault) errors.push(aboutField(key, fault));
      }
      // Only the later row is at fault: if rows 2 and 5 share a reference, row 5 gets the message.
      if (row.code && codesInFile.has(row.code))
        errors.push(aboutField("code", "Une autre ligne du fichier porte déjà cette référence."));
      if (row.code) codesInFile.add(row.code);
      // The register is consulted only for a row whose cells all hold, because building the asset
      // parses it with the same schema. A repeated reference doesn’t stop this, so the user sees
      // both kinds of fault at once.
      return v.is(rowSchema, row) ? [...errors, ...checkAgainstRecords(own, row, serials)] : errors;
    },

    create: (row) => {
      const asset = toNewAsset(own, row);
      // A generated reference must not be one that a later row brings.
      return addAsset(own, { ...asset, code: asset.code ?? nextReference(own, asset.typeId, today, codesInFile) });
    },

    // `expectedIn` ends the sentence begun here, so its words must follow « doit ».
    describeCell: (field, fault) =>
      fault === "missing" ? `« ${field.label} » est obligatoire.` : `« ${field.label} » doit ${expectedIn(field)}.`,
  };
};

const expectedIn = ({ type, options, words = {} }: ImportField) => {
  // A list of options takes precedence over the field’s type, and is shown in the words that a
  // user would type.
  if (options) return `valoir : ${options.map((option) => wordOf(words, option)).join(", ")}`;
  return type === "date" ? "être une date, comme 15/01/2026" : "être un nombre";
};

/**
 * Messages name the column by its label. A key that isn’t a column of the import leaves the
 * message bare.
 */
const aboutField = (key: string | null | undefined, message: string) => {
  const field = assetImportFields.find((one) => one.key === key);
  return field ? `« ${field.label} » : ${message}` : message;
};

/**
 * As much of an asset as its serial’s key needs, so that stored assets and drafts go through the
 * same function.
 */
type Numbered = Pick<StoredAsset, "typeId" | "serialNumber">;

/** Two makers may use the same number, but hardly for the same type. */
const serialOf = ({ typeId, serialNumber }: Numbered) => serialNumber && `${typeId} ${foldText(serialNumber)}`;

/** What the registration itself would refuse, and an asset that is there already: the same list was imported before. */
const checkAgainstRecords = (own: Own, row: Row, serials: Set<string | null>) => {
  try {
    // The draft is built to bring out the refusals of a registration, and for its final type,
    // which the row may not state.
    const serial = serialOf(draftAsset(own, toNewAsset(own, row)));
    // An asset without a serial number is never a repeat, however many there are.
    if (serial && serials.has(serial))
      throw invalidField(
        "serialNumber",
        "Un bien du même type porte déjà ce numéro, dans votre espace ou plus haut dans le fichier.",
      );
    // Reached only by a row that passed, so a refused row doesn’t make a later one a repeat.
    serials.add(serial);
    return [];
  } catch (error) {
    // Only a refusal is a message for the user. Any other error is a failure of the program and
    // must stop the import.
    if (!(error instanceof Refusal)) throw error;
    // The first field at fault gives the label; a refusal about no field keeps its message alone.
    return [aboutField(Object.keys(error.extras.fieldErrors ?? {})[0], error.message)];
  }
};

/** A row that names no type takes that of its category, or else the system type. */
const toNewAsset = (own: Own, row: Row): NewAsset => {
  const types = own(assetTypes).where({ active: true });
  const places = own(lieuRecords)
    .where({ archiveLe: null })
    .map(({ id, nom }) => ({ id, name: nom }));
  // The row’s own type wins, then its category’s, then the default one. A type named but not found
  // is refused inside `resolveId` and doesn’t fall through to the next.
  const typeId =
    resolveId(types, row.typeId, row.typeName, "typeName") ??
    own(assetCategories).get(row.categoryId)?.typeId ??
    types.find(({ isDefault }) => isDefault)?.id;
  if (typeId === undefined) throw invalidField("typeName", "Indiquez le type de l’asset.");
  const locationId = resolveId(places, row.locationId, row.locationName, "locationName");
  // The resolved ids come last, to replace those that the row itself holds.
  return { ...parseInput(rowSchema, row), typeId, locationId };
};

/** A record is given by its id, by its name, or by both, which must then agree. */
const resolveId = (records: { id: number; name: string }[], id: number | undefined, name = "", nameKey: string) => {
  // Without a name there is nothing to compare, and the id, or its absence, is returned as given.
  if (!name) return id;
  // Names are compared folded, and several records may share one, so all the matching ids are
  // kept.
  const named = records.filter((record) => foldText(record.name) === foldText(name)).map((record) => record.id);
  if (named.length === 0) {
    const hint = nameKey === "typeName" ? ` ${createTypeHint}` : "";
    throw invalidField(nameKey, `« ${name} » n’existe pas dans votre espace, ou n’est plus actif.${hint}`);
  }
  // If ids 4 and 9 are both named « Boutique », the name with ID 9 gives 9, with ID 7 it is
  // refused here, and alone it is refused below as ambiguous. With a single match, the name alone
  // is enough.
  if (id && !named.includes(id)) throw invalidField(nameKey, `« ${name} » ne correspond pas à l’ID ${id}.`);
  if (!id && named.length > 1) throw invalidField(nameKey, "Ce nom est utilisé plusieurs fois : précisez l’ID.");
  return id || named[0];
};
