/*
 * Shows libraries as rows, with their contact details, the person's access and what can be done.
 * Columns that depend on the row alone are defined once outside the component; the action column
 * is built inside it, since it needs the router and `join`. The caller owns `join`, so tables that
 * share it are locked together while a join runs.
 */
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import type { useAction } from "@/ui/data/useAction";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatDistance } from "./formatDistance";
import type { PublicMediathequeEspace } from "./mediathequeDirectoryApi";

/**
 * The type of what `useAction` returns for an action that takes one library's id. Its result is
 * `unknown` because the table doesn't read it.
 */
export type JoinMediatheque = ReturnType<typeof useAction<[espaceId: number], unknown>>;

const accessLabels = { none: "Médiathèque disponible", active: "Associé", revoked: "Accès retiré" };

/**
 * The same condition as for the button that opens the library: active access without a catalogue
 * address stays neutral.
 */
const accessTone = ({ readerAccess, catalogueUrl }: PublicMediathequeEspace) =>
  readerAccess === "active" && catalogueUrl ? "good" : "neutral";

const nameColumn: FtTableColumn<PublicMediathequeEspace> = {
  key: "nom",
  header: "Médiathèque",
  isWide: true,
  render: ({ nom, sousDomaine, logoUrl }) => (
    <span className="flex items-center gap-3">
      <AvatarWithStatus photoProfil={logoUrl} name={nom} size={48} shape="rounded" />
      <span className="min-w-0 sm:min-w-28">
        <strong className="block font-semibold">{nom}</strong>
        <span className="font-normal text-muted text-sm">{sousDomaine}</span>
      </span>
    </span>
  ),
};

const contactColumns: FtTableColumn<PublicMediathequeEspace>[] = [
  { key: "adresse", header: "Adresse", isWide: true, render: ({ adresse }) => adresse ?? "Non renseignée" },
  { key: "telephone", header: "Téléphone", render: ({ telephone }) => telephone ?? "Non renseigné" },
];

const distanceColumn: FtTableColumn<PublicMediathequeEspace> = {
  key: "distance",
  header: "Distance à vol d’oiseau",
  label: "Distance",
  isNumber: true,
  // Compared with undefined rather than tested for truth, so that a distance of 0 is still written
  // out.
  render: ({ distanceKm }) => (distanceKm === undefined ? "" : formatDistance(distanceKm)),
};

const accessColumn: FtTableColumn<PublicMediathequeEspace> = {
  key: "acces",
  header: "Accès",
  label: "",
  isWide: true,
  render: (espace) => <StatusBadge tone={accessTone(espace)}>{accessLabels[espace.readerAccess]}</StatusBadge>,
};

type MediathequeTableProps = {
  rows: PublicMediathequeEspace[];
  /**
   * Adds the distance column, which the search by name leaves out.
   */
  showsDistance?: boolean;
  join: JoinMediatheque;
};

/** Libraries, with what the person can do with each. */
export const MediathequeTable = ({ rows, showsDistance = false, join }: MediathequeTableProps) => {
  const router = useWorkspaceRouter();
  const actionColumn: FtTableColumn<PublicMediathequeEspace> = {
    key: "actions",
    header: "Actions",
    render: ({ espaceId, readerAccess, catalogueUrl }) => {
      // The address is needed as well as the access: without it, an active reader falls through to
      // the next test and gets no action.
      if (readerAccess === "active" && catalogueUrl)
        return <Button onClick={() => pushApplicationRoute(router, catalogueUrl)}>Ouvrir la médiathèque</Button>;
      // Revoked access ends here too, so a person whose access was withdrawn isn't offered to join
      // again.
      if (readerAccess !== "none") return <span className="text-muted">Aucune action</span>;
      // `isPending` disables this button in each row that has one, while `isPendingFor` changes
      // the words in one row. With library 1 being joined, library 2 still says "Rejoindre" but
      // can't be clicked.
      return (
        <Button look="main" disabled={join.isPending} onClick={() => join.run(espaceId)}>
          {join.isPendingFor(espaceId) ? "Association en cours…" : "Rejoindre"}
        </Button>
      );
    },
  };
  return (
    <FtTable
      rows={rows}
      columns={[nameColumn, ...contactColumns, ...(showsDistance ? [distanceColumn] : []), accessColumn, actionColumn]}
      getRowKey={({ espaceId }) => espaceId}
      onRowClick={({ espaceId }) => router.push(`/comptes/espaces/${espaceId}?from=mediatheques`)}
    />
  );
};
