import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import type { ImportPreview, ImportPreviewRow } from "./records/importPreview";

type ImportPreviewTableProps = { reply: ImportPreview; formatRowError?: (error: string) => string };

export const ImportPreviewTable = ({
  reply: { preview, totalRows },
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
      render: ({ item }) => <span className="wrap-anywhere text-muted text-sm">{describeItem(item)}</span>,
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
          <span className="text-danger">{errors.map((error) => formatRowError(error)).join(" · ")}</span>
        ) : null,
    },
  ];

  if (totalRows === 0) return <p className="text-muted">Ce fichier ne contient aucune ligne sous ses en-têtes.</p>;
  return (
    <>
      <FtTable rows={preview} columns={columns} getRowKey={({ row }) => row} />
      {preview.length < totalRows && (
        <p className="text-muted text-sm">{`${preview.length} lignes affichées sur ${totalRows}.`}</p>
      )}
    </>
  );
};

const describeItem = (item: unknown) => {
  if (item === null || typeof item !== "object") return String(item ?? "");
  try {
    // The indentation is drawn as spaces, at which the text wraps.
    return JSON.stringify(item, null, 1);
  } catch {
    throw new Error("La valeur d’aperçu Excel est invalide.");
  }
};
