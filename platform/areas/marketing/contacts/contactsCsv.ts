/*
 * Writes contacts as CSV and reads CSV into drafts that the caller can save. Text becomes numbered
 * rows, headings are matched to columns, then each row is validated. The first bad row throws, so
 * a text is taken whole or not at all. Writing and reading share one list of columns, which lets
 * an export be imported again.
 */
import { invalidField } from "@platform/core/refusal";
import Papa from "papaparse";
import * as v from "valibot";
import { inputConfig } from "@/core/records/inputs";
import { toCsv, withoutGuard } from "@/core/values/csvCell";
import { contactCsvColumns, contactDetailsSchema } from "@/modules/marketing/records/contact";
import { foldHeading } from "../../business/import/checkSheet";
import { completeTelephone } from "../../business/import/completeTelephone";
import type { ContactDraft, StoredContact } from "./contactRecords";

const mostRows = 5000;

/**
 * The order here is the order of the columns in an export.
 */
const exportedColumns = [...contactCsvColumns, "consentStatus"] as const;
type Column = (typeof exportedColumns)[number];

/** The export’s own headings, and those that people write. */
const columnsByHeading = new Map<string, Column>([
  ...exportedColumns.map((column) => [foldHeading(column), column] as const),
  [foldHeading("Adresse e-mail"), "email"],
  [foldHeading("Prénom"), "firstName"],
  [foldHeading("Nom"), "lastName"],
  [foldHeading("Entreprise"), "societe"],
]);

export const writeContactsCsv = (contacts: readonly StoredContact[]) =>
  toCsv([exportedColumns, ...contacts.map((contact) => exportedColumns.map((column) => contact[column]))]);

/** All the contacts of a CSV text with its header, or a refusal that names the first broken line. */
export const readContactsCsv = (csv: string, consentSource: string, country?: string) => {
  // The default covers a text without rows, which is then refused for its missing email column.
  const [header = { cells: [] }, ...rows] = readRows(csv);
  // An unknown heading stays as undefined, so that positions here still match those of the cells.
  const columns = header.cells.map((heading) => columnsByHeading.get(foldHeading(heading)));
  if (!columns.includes("email"))
    throw invalidField("csv", `La première ligne doit nommer les colonnes : ${contactCsvColumns.join(", ")}.`);
  if (rows.length === 0) throw invalidField("csv", "Ajoutez au moins un contact sous la ligne d’en-tête.");
  if (rows.length > mostRows) throw invalidField("csv", `Importez ${mostRows} contacts au plus à la fois.`);

  // Once for all rows: the header can be far longer than they are.
  const places = new Map(exportedColumns.map((column) => [column, columns.indexOf(column)]));
  const contacts = rows.map(({ line, cells }): ContactDraft => {
    // A shorter row is accepted, its missing cells being empty. In a longer one a stray delimiter
    // may have moved values under the wrong heading.
    if (cells.length > columns.length) throw brokenLine(line, "il y a plus de valeurs que de colonnes.");
    // A column that the header lacks has the place -1, which holds nothing and so reads as empty.
    const cell = (column: Column) => cells[places.get(column) ?? -1] ?? "";
    const values = Object.fromEntries(contactCsvColumns.map((column) => [column, cell(column)]));
    const details = v.safeParse(contactDetailsSchema, values, inputConfig);
    if (!details.success) {
      const [issue] = details.issues;
      // Finds the heading as it was written, so that the message says "E-mail" and not "email" if
      // that is what the person sees.
      const heading = header.cells.find((_, index) => columns[index] === v.getDotPath(issue));
      throw brokenLine(line, `colonne ${heading}. ${issue.message}`);
    }
    // An export that is imported elsewhere takes its refusals along.
    const consentStatus = cell("consentStatus").toLowerCase() || "opt_in";
    // Another word, such as opt_out, stops the import: taking it for consent could write to
    // somebody who refused.
    if (consentStatus !== "opt_in" && consentStatus !== "unsubscribed")
      throw brokenLine(line, "colonne consentStatus. Écrivez opt_in ou unsubscribed.");
    const telephone = completeTelephone(details.output.telephone, country);
    // A CSV names no partner. The null does not cut an existing link, as saveContacts keeps the
    // one that is known.
    return { ...details.output, telephone, partenaireId: null, consentStatus, consentSource };
  });
  return { contacts, unknownColumns: header.cells.filter((name, index) => name && !columns[index]) };
};

const brokenLine = (line: number, reason: string) => invalidField("csv", `Ligne ${line} : ${reason}`);

/** The rows that hold something, each with the line of the text on which it starts. */
const readRows = (csv: string) => {
  // With one kind of line ending, counting \n is enough to number the lines.
  const text = csv.replace(/\r\n?/g, "\n");
  // The first comma, semicolon or tab of the header decides for the whole text. A header of
  // "email" alone has none, and a comma is assumed.
  const delimiter = /[,;\t]/.exec(text.trimStart().split("\n", 1).join(""))?.[0] ?? ",";
  const { data, errors } = Papa.parse<string[]>(text, { delimiter, newline: "\n" });
  let nextLine = 1;
  return data.flatMap((cells, index) => {
    const line = nextLine;
    nextLine += cells.join("").split("\n").length;
    if (errors[0]?.row === index) throw brokenLine(line, "un guillemet n’est pas refermé.");
    // Blank rows are dropped only here, once their lines have been counted.
    return cells.some((cell) => cell.trim()) ? [{ line, cells: cells.map((cell) => withoutGuard(cell).trim()) }] : [];
  });
};
