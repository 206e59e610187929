/*
 * Shows the files of an asset as a table, with a grid of photo tiles above it when there are
 * photos. Tiles and row menus lead to the same preview, and the menu also offers a download. Both
 * actions fetch the content by asset uid and file id at the time of use, so the rows need only the
 * file records.
 */
import { Download, Eye, FileText, Trash2 } from "lucide-react";
import { saveFile } from "@/core/shell/saveFile";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { MenuModal } from "@/ui/menu/MenuModal";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { assetsApi } from "../../assetsApi";
import { type AssetFile, assetFileTypes, isAssetPhoto } from "../../records/file";
import { AssetAuthenticatedImage } from "../../widgets/AssetAuthenticatedImage";
import { openAssetBlob } from "../../widgets/openAssetBlob";

/**
 * A blank name reads "document"; the same text labels the buttons and names the previewed or
 * downloaded file.
 */
const shownName = ({ fileName }: AssetFile) => fileName.trim() || "document";
/**
 * The recorded type wins, and only a blank one falls back on the photo check.
 */
const shownType = (file: AssetFile) => file.fileType.trim() || (isAssetPhoto(file) ? "photo" : "document");

const preview = (uid: string, file: AssetFile) =>
  openAssetBlob({
    // Passed as a function, so the request starts only when openAssetBlob calls it.
    load: () => assetsApi.fileBlob(uid, file.id),
    fileName: shownName(file),
    viewableTypes: Object.keys(assetFileTypes),
    blockedMessage: "Le navigateur a bloqué la fenêtre d’aperçu.",
    failure: "L’aperçu du document a reçu une erreur invalide.",
  });

/**
 * A failure ends here as an alert, so the menu's handler gets a promise that fulfils even then.
 */
const download = async (uid: string, file: AssetFile) => {
  try {
    // Both awaits stand inside the try: a failed fetch and a failed save reach the same alert.
    await saveFile(await assetsApi.fileBlob(uid, file.id), shownName(file));
  } catch (error) {
    window.alert(getErrorMessage(error, "Le téléchargement a reçu une erreur invalide."));
  }
};

export const AssetFilesPanel = ({ uid, files }: { uid: string; files: readonly AssetFile[] }) => {
  // The early return means that the table below has at least one row.
  if (files.length === 0) {
    return (
      <EmptyState
        icon={FileText}
        titre="Aucun document lié"
        text="Les factures, garanties, photos ou documents liés à cet asset apparaîtront ici."
      />
    );
  }
  // Photos are picked out for the tiles but not removed from the list, so a photo shows both as a
  // tile and as a table row.
  const photos = files.filter(isAssetPhoto);
  const columns: FtTableColumn<AssetFile>[] = [
    { key: "document", header: "Document", render: (file) => <FileName uid={uid} file={file} /> },
    { key: "type", header: "Type", label: "", render: shownType },
    { key: "createdAt", header: "Date création", label: "", render: (file) => formatDate(file.createdAt) },
    { key: "actions", header: "", render: (file) => <FileMenu uid={uid} file={file} /> },
  ];
  return (
    <>
      {photos.length > 0 && (
        <div className="grid @2xl:grid-cols-[repeat(auto-fill,minmax(11rem,1fr))] grid-cols-3 gap-2 sm:gap-3">
          {photos.map((photo) => (
            <PhotoTile key={photo.id} uid={uid} file={photo} />
          ))}
        </div>
      )}
      <FtTable rows={files} columns={columns} getRowKey={({ id }) => id} />
    </>
  );
};

type FileProps = { uid: string; file: AssetFile };

/**
 * The aria-label names the button, and a click opens the same preview as the menu item. The size
 * of 240 by 160 has the 3:2 ratio that the class sets, so the two must change together.
 */
const PhotoTile = ({ uid, file }: FileProps) => (
  <button
    type="button"
    aria-label={`Aperçu ${shownName(file)}`}
    onClick={() => preview(uid, file)}
    className="overflow-hidden rounded-card border border-line bg-surface hover:border-accent"
  >
    <AssetAuthenticatedImage
      resource="file"
      assetId={uid}
      assetFileId={file.id}
      alt={shownName(file)}
      width={240}
      height={160}
      className="aspect-3/2 w-full! object-cover"
    />
  </button>
);

/**
 * The thumbnail is decoration, hidden from screen readers and with an empty alt, because the name
 * stands right beside it. A file that is not a photo gets an icon and causes no image request.
 */
const FileName = ({ uid, file }: FileProps) => (
  <div className="flex items-center gap-3">
    <span aria-hidden className="grid size-9 shrink-0 place-items-center overflow-hidden rounded-control bg-line/60">
      {isAssetPhoto(file) ? (
        <AssetAuthenticatedImage
          resource="file"
          assetId={uid}
          assetFileId={file.id}
          alt=""
          width={36}
          height={36}
          className="size-9 object-cover"
        />
      ) : (
        <FileText size={18} strokeWidth={1.75} className="text-muted" />
      )}
    </span>
    <span className="wrap-anywhere">{shownName(file)}</span>
  </div>
);

/**
 * The name in the label tells the menus of different rows apart for a screen reader. The last item
 * has no handler and stays disabled.
 */
const FileMenu = ({ uid, file }: FileProps) => (
  <MenuModal
    placement="bottom-right"
    ariaLabel={`Actions ${shownName(file)}`}
    items={[
      { label: "Aperçu du document", icon: <Eye size={16} />, onClick: () => preview(uid, file) },
      { label: "Télécharger le document", icon: <Download size={16} />, onClick: () => download(uid, file) },
      // No route deletes a file.
      { label: "Supprimer le document", icon: <Trash2 size={16} />, danger: true, disabled: true },
    ]}
  />
);
