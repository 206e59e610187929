import { Fragment, type ReactNode } from "react";
import { countOf } from "@/core/values/countOf";
import { wordOf } from "@/core/values/words";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatDate } from "@/ui/format";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import type { ImportField, ImportPreview, ImportPreviewRow, ImportValue } from "./records/importPreview";

type ImportPreviewTableProps = { reply: ImportPreview; formatRowError?: (error: string) => ReactNode };

export const ImportPreviewTable = ({
  reply: { fields, preview, totalRows },
  formatRowError = (error) => error,
}: ImportPreviewTableProps) => {
  const columns: FtTableColumn<ImportPreviewRow>[] = [
    {
      key: "row",
      header: "Ligne",
      // A card has no heading to say what its number is.
      render: ({ row }) => <span className="@max-[7em]:before:content-['Ligne_']">{row}</span>,
    },
    {
      key: "status",
      header: "Statut",
      render: ({ valid }) => <StatusBadge tone={valid ? "good" : "bad"}>{valid ? "Valide" : "Erreur"}</StatusBadge>,
    },
    {
      key: "item",
      header: "Données",
      label: "",
      isWide: true,
      fullWidth: true,
      render: ({ item }) => <span className="wrap-anywhere text-muted text-sm">{describeItem(item, fields)}</span>,
    },
    {
      key: "errors",
      header: "Erreurs",
      headerClassName: "w-1/3",
      label: "",
      isWide: true,
      fullWidth: true,
      render: ({ errors }) =>
        errors.length > 0 ? (
          <span className="text-danger">
            {errors.map((error, index) => (
              <Fragment key={error}>
                {index > 0 && " · "}
                {formatRowError(error)}
              </Fragment>
            ))}
          </span>
        ) : null,
    },
  ];

  if (totalRows === 0) return <p className="text-muted">Ce fichier ne contient aucune ligne sous ses en-têtes.</p>;
  return (
    <>
      <FtTable rows={preview} columns={columns} getRowKey={({ row }) => row} />
      {preview.length < totalRows && (
        <p className="text-muted text-sm">{`${countOf(preview.length, "ligne affichée", "lignes affichées")} sur ${totalRows}.`}</p>
      )}
    </>
  );
};

/** A server may give null for a row that it couldn’t read, or for a blank cell. */
const describeItem = (item: ImportPreviewRow["item"] | null, fields: readonly ImportField[]) =>
  fields
    .flatMap((field) => {
      const value = item?.[field.key] ?? "";
      return value === "" ? [] : [`${field.label} : ${describeValue(field, value)}`];
    })
    .join(" · ");

const describeValue = ({ type, words = {} }: ImportField, value: ImportValue) => {
  if (typeof value === "boolean") return value ? "Oui" : "Non";
  // With all its decimals: the row may be refused for them.
  if (typeof value === "number") return value.toLocaleString("fr-FR", { maximumSignificantDigits: 15 });
  return type === "date" ? formatDate(value) : wordOf(words, value);
};
