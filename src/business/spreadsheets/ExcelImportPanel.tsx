import { CircleCheck, FileCheck, RefreshCw, Upload } from "lucide-react";
import type { FormEvent, ReactNode } from "react";
import { countOf } from "@/core/values/countOf";
import { Button } from "@/ui/buttons/Button";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import { Select } from "@/ui/inputs/Select";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ImportPreviewTable } from "./ImportPreviewTable";
import { type ImportField, type ImportPreview, importHeaderOf } from "./records/importPreview";
import { type ExcelImportOptions, useExcelImport } from "./useExcelImport";

type ExcelImportPanelProps = ExcelImportOptions & {
  fields: readonly ImportField[];
  /** Turns a row's error into what is shown of it. */
  formatRowError?: (error: string) => ReactNode;
};

/** Has the server check a spreadsheet, lets its mapping be corrected, and imports it once every row is valid. */
export const ExcelImportPanel = ({ fields, formatRowError, ...options }: ExcelImportPanelProps) => {
  const { file, mapping, reply, preview, commit, isBusy, canPreview, canCommit, pickFile, mapField } =
    useExcelImport(options);

  const check = (event: FormEvent) => {
    event.preventDefault();
    event.stopPropagation();
    void preview.run();
  };
  const columns = reply?.columns ?? [];
  const columnOptions = [
    { value: "", label: "Non mappé" },
    ...columns.map((column) => ({ value: column, label: column })),
  ];
  const ignoredColumns = columns.filter((column) => !Object.values(mapping).includes(column));

  return (
    <div className="@container grid grid-cols-1 gap-4">
      <form className="card grid grid-cols-1 gap-2" onSubmit={check}>
        <FileDropZone
          id="excel-import-file"
          label="Fichier Excel"
          accept=".xlsx,.xls"
          placeholder="Déposez votre fichier Excel ici"
          help="Formats acceptés : .xlsx et .xls"
          showPreview={false}
          disabled={isBusy}
          file={file}
          onFile={pickFile}
        />
        <Button
          type="submit"
          look={reply ? "plain" : "main"}
          icon={FileCheck}
          className="@lg:justify-self-end"
          busy={preview.isPending}
          disabled={!canPreview}
        >
          Vérifier le fichier
        </Button>
      </form>

      {reply && (
        <>
          <ImportSummary reply={reply} />
          <SectionHeader
            mode="card"
            titre="Mapping des colonnes"
            infos="Associez chaque champ du modèle à la colonne Excel détectée."
            action={
              <Button icon={RefreshCw} busy={preview.isPending} disabled={!canPreview} onClick={() => preview.run()}>
                Recalculer
              </Button>
            }
          >
            <div className="grid @4xl:grid-cols-4 @lg:grid-cols-2 grid-cols-1 gap-3">
              {fields.map((field) => (
                <Select
                  key={field.key}
                  mode="label"
                  label={importHeaderOf(field)}
                  options={columnOptions}
                  value={mapping[field.key]}
                  disabled={isBusy}
                  onChange={(column) => mapField(field.key, column)}
                />
              ))}
            </div>
            {ignoredColumns.length > 0 && (
              <p className="mt-3 text-muted">Colonnes qui ne seront pas importées : {ignoredColumns.join(", ")}.</p>
            )}
          </SectionHeader>
          <section className="mt-2 grid grid-cols-1 gap-3">
            <SectionHeader
              titre="Prévisualisation"
              infos="Le fichier entier doit être valide avant l’import."
              action={
                reply.created ? (
                  <StatusBadge tone="good" icon={CircleCheck}>
                    {countOf(reply.created.length, "ligne importée", "lignes importées")}
                  </StatusBadge>
                ) : (
                  <Button
                    look="main"
                    icon={Upload}
                    busy={commit.isPending}
                    disabled={!canCommit}
                    onClick={() => commit.run()}
                  >
                    Importer le fichier
                  </Button>
                )
              }
            >
              <ImportPreviewTable reply={reply} formatRowError={formatRowError} />
            </SectionHeader>
          </section>
        </>
      )}
    </div>
  );
};

const ImportSummary = ({ reply: { sheet, validRows, totalRows, errorRows } }: { reply: ImportPreview }) => (
  <div className="card flex items-center justify-between gap-3">
    <div className="tabular-nums">
      <p className="font-semibold text-lg">{`${validRows} ${validRows === 1 ? "ligne valide" : "lignes valides"} / ${totalRows}`}</p>
      <p className={errorRows > 0 ? "text-danger" : "text-muted"}>{`${errorRows} ligne(s) en erreur`}</p>
      <p>
        {`Seule la feuille « ${sheet} » est lue.`}
        {validRows === 0 && " Sa première ligne doit porter les noms des colonnes."}
      </p>
    </div>
    <StatusBadge>Excel</StatusBadge>
  </div>
);
