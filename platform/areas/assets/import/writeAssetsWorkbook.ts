/*
 * Turns assets into the bytes of an xlsx workbook with one sheet named Assets. A single table of
 * columns drives everything: each entry gives a heading, a width and a function that reads the
 * cell from an asset, and the writer maps the assets over that table. Dates and amounts become
 * numeric cells with a display format, and statuses and methods become their labels. The caller
 * decides whether licence keys are included.
 */
import { type CellObject, utils, write } from "@e965/xlsx";
import type { Asset } from "@/modules/assets/records/asset";
import { assetConditionLabel, assetDepreciationMethodLabel, assetStatusLabel } from "@/modules/assets/records/labels";
import type { AssetExtras } from "../collections";

type ExportedAsset = Asset & AssetExtras;
/**
 * The function may return a plain text or number, a full cell when a display format is needed, or
 * null for an empty cell.
 */
type Column = [header: string, width: number, cellOf: (asset: ExportedAsset) => CellObject | string | number | null];

/** A spreadsheet counts days from 30 December 1899: written as that number, a day belongs to no time zone. */
const day = (date: string | null): CellObject | null =>
  date ? { t: "n", v: (Date.parse(date) - Date.UTC(1899, 11, 30)) / 86_400_000, z: "dd/mm/yyyy" } : null;

/**
 * The cell holds the number itself, so it can still be summed; the format only changes how it
 * looks. 1250 is shown without decimals and 41.5 with two. Zero is a real amount and is written,
 * unlike null.
 */
const amount = (value: number | null): CellObject | null =>
  value === null ? null : { t: "n", v: value, z: Number.isInteger(value) ? "#,##0" : "#,##0.00" };

/**
 * Kept as a constant of its own because the writer recognises this column by identity. A copy of
 * it in the table would no longer match and would stay in every export.
 */
const licenceColumn: Column = ["Clé licence", 24, ({ licenseKey }) => licenseKey];

/** What the import knows comes along under its names there; ids don’t, since another workspace has its own. */
const allColumns: Column[] = [
  ["Code", 18, ({ code }) => code],
  ["Nom asset", 38, ({ name }) => name],
  ["Nom type", 24, ({ typeName }) => typeName],
  ["Catégorie", 26, ({ categoryName }) => categoryName],
  ["Statut", 14, ({ status }) => assetStatusLabel(status)],
  ["État", 14, ({ conditionStatus }) => assetConditionLabel(conditionStatus)],
  ["Nom emplacement", 26, ({ locationName }) => locationName],
  ["Responsable", 24, ({ ownerName }) => ownerName],
  ["Marque", 14, ({ brand }) => brand],
  ["Modèle", 14, ({ model }) => model],
  ["Numéro série", 18, ({ serialNumber }) => serialNumber],
  ["Code-barres", 18, ({ barcodeValue }) => barcodeValue],
  ["Adresse MAC", 20, ({ macAddress }) => macAddress],
  licenceColumn,
  ["Plaque véhicule", 16, ({ vehiclePlate }) => vehiclePlate],
  ["Suivi stock", 14, ({ stockTracking }) => (stockTracking ? "Oui" : "Non")],
  ["Quantité stock", 16, ({ stockQuantity }) => stockQuantity],
  ["Stock minimum", 16, ({ stockMinimum }) => stockMinimum],
  ["Date achat", 14, ({ purchaseDate }) => day(purchaseDate)],
  ["Début garantie", 16, ({ warrantyStartDate }) => day(warrantyStartDate)],
  ["Fin garantie", 14, ({ warrantyEndDate }) => day(warrantyEndDate)],
  ["Conditions garantie", 30, ({ warrantyTerms }) => warrantyTerms],
  ["Prochaine maintenance", 22, ({ nextMaintenanceDate }) => day(nextMaintenanceDate)],
  ["Fréquence maintenance jours", 26, ({ maintenanceFrequencyDays }) => maintenanceFrequencyDays],
  ["Devise", 10, ({ currency }) => currency],
  ["Prix achat", 18, ({ purchasePrice }) => amount(purchasePrice)],
  ["Méthode amortissement", 24, ({ depreciationMethod }) => assetDepreciationMethodLabel(depreciationMethod)],
  ["Durée utile mois", 18, ({ usefulLifeMonths }) => usefulLifeMonths],
  ["Taux dégressif", 16, ({ decliningRate }) => decliningRate],
  ["Valeur résiduelle", 18, ({ residualValueAmount }) => amount(residualValueAmount)],
  ["Taux résiduel", 14, ({ residualValueRate }) => residualValueRate],
  ["Amortissement cumulé", 24, ({ accumulatedDepreciation }) => amount(accumulatedDepreciation)],
  ["Valeur actuelle", 18, ({ currentValue }) => amount(currentValue)],
  ["TCO", 18, ({ tco }) => amount(tco)],
  ["Santé", 10, ({ healthScore }) => healthScore],
  ["Description", 50, ({ description }) => description],
];

/** A text is written as a text cell, so one that starts with "=" is never computed. */
export const writeAssetsWorkbook = (assets: ExportedAsset[], withLicences: boolean): Buffer => {
  // Columns are filtered once, before headings, cells and widths are taken from them, so the three
  // stay aligned when the licence column is left out.
  const columns = allColumns.filter((column) => withLicences || column !== licenceColumn);
  const sheet = utils.aoa_to_sheet([
    columns.map(([header]) => header),
    ...assets.map((asset) => columns.map(([, , cellOf]) => cellOf(asset))),
  ]);
  // Widths are counted in characters.
  sheet["!cols"] = columns.map(([, wch]) => ({ wch }));
  // Rows and columns count from 0 here and the headings are row 0, so the number of assets is also
  // the index of the last row. Two assets under all 36 columns give A1:AJ3, and A1:AI3 without
  // licences. With no assets the filter covers the headings alone.
  sheet["!autofilter"] = { ref: `A1:${utils.encode_cell({ r: assets.length, c: columns.length - 1 })}` };
  // bookSST puts the texts in one shared table, where a text that occurs many times is stored
  // once.
  return write(utils.book_new(sheet, "Assets"), { type: "buffer", bookType: "xlsx", bookSST: true, compression: true });
};
