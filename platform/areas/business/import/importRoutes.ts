import type { AreaTools, RouteContext } from "@platform/core/area";
import { answerOnce } from "@platform/core/http/answerOnce";
import { invalidField } from "@platform/core/refusal";
import type { EspaceCaller, Scope } from "@platform/core/scopes";
import { turnOf } from "@platform/core/takeTurn";
import { runInChildProcess } from "@platform/reading/runInChildProcess";
import * as v from "valibot";
import type { ImportField, ImportPreview } from "@/business/spreadsheets/records/importPreview";
import { parseInput } from "@/core/records/inputs";
import { checkSheet, type ImportItem, type RowRules } from "./checkSheet";

/** The rules of one kind of record, for one file. */
export type Importer<Field extends ImportField> = RowRules<Field> & {
  /** Called for every row, in one transaction, once all are valid. */
  create: (item: ImportItem<Field>) => { id: number };
};

const unreadableMapping = "L’association des colonnes est illisible.";
const formSchema = v.object({
  mapping: v.pipe(
    v.optional(v.string(unreadableMapping), "{}"),
    v.parseJson(undefined, unreadableMapping),
    v.record(v.string(), v.string(unreadableMapping), unreadableMapping),
  ),
});

/** Declares `POST <path>/preview`, which writes nothing, and `POST <commitPath>`, which imports every row or none. */
export const importRoutes = <Field extends ImportField, Caller extends EspaceCaller>(
  { withoutTransaction }: AreaTools,
  path: string,
  scope: Scope<Caller>,
  fields: readonly Field[],
  createImporter: (caller: Caller) => Importer<Field>,
  { mostRows, commitPath = path }: { mostRows?: number; commitPath?: string } = {},
) => {
  withoutTransaction.post(`${path}/preview`, scope, async (context): Promise<ImportPreview> => {
    const { sheet, mapping } = await readForm(context, mostRows);
    return checkSheet(sheet, fields, mapping, createImporter(context)).reply;
  });

  withoutTransaction.post(commitPath, scope, async (context): Promise<ImportPreview> => {
    const { sheet, mapping } = await readForm(context, mostRows);
    const importRows = () => {
      const importer = createImporter(context);
      const { reply, items } = checkSheet(sheet, fields, mapping, importer);
      requireValidRows(reply);
      return { ...reply, created: items.map((item) => ({ id: importer.create(item).id })) };
    };
    return context.store.transaction(() => answerOnce(context, context.request.headers["x-request-id"], importRows));
  });
};

const readForm = async (context: RouteContext & EspaceCaller, mostRows?: number) => {
  const { body, files } = context;
  const { mapping } = parseInput(formSchema, body);
  const file = files.find(({ field }) => field === "file");
  if (!file) throw invalidField("file", "Choisissez un fichier Excel.");
  const sheet = await runInChildProcess("readSpreadsheet", { content: file.content, mostRows }, turnOf(context));
  return { sheet, mapping };
};

const requireValidRows = ({ totalRows, errors: [first, ...others] }: ImportPreview) => {
  if (totalRows === 0) throw invalidField("file", "Ce fichier ne contient aucune ligne à importer.");
  if (!first) return;
  const rows = others.length > 0 ? `${first.row} et ${others.length} autre(s) sont` : `${first.row} est`;
  throw invalidField("file", `Rien n’a été importé : la ligne ${rows} en erreur. Vérifiez de nouveau le fichier.`);
};
