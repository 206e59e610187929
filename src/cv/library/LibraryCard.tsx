import { BriefcaseBusiness, Download, FileUser, Mail, Pen, Trash2 } from "lucide-react";
import { useRef, useState } from "react";
import { flushSync } from "react-dom";
import { useIsMounted } from "@/core/navigation/leaving/useIsMounted";
import { tasmioSignInPath } from "@/core/navigation/tasmioPublicAccess";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { keepSignsWithWords } from "@/core/values/keepSignsWithWords";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import type { useDownloadCv } from "@/documents/pdf/useDownloadCv";
import { useAction } from "@/ui/data/useAction";
import { formatModifiedAgo } from "@/ui/format";
import { MenuModal } from "@/ui/menu/MenuModal";
import { transferLocalDraftToWorkspace } from "../drafts/transferLocalDraftToWorkspace";
import { useWithReturnTo } from "../editing/editorNavigation";
import { isLocalDraftId } from "../records/cvId";
import { documentEditorPath } from "../records/importedDocuments";
import { DocumentLibraryThumbnail } from "./DocumentLibraryThumbnail";
import {
  type LibraryCv,
  type LibraryItem,
  libraryItemDetails,
  libraryItemName,
  libraryItemTitle,
  libraryItemType,
} from "./libraryItems";

type LibraryCardProps = {
  item: LibraryItem;
  /** The page's, so that one CV is downloaded at a time. */
  download: ReturnType<typeof useDownloadCv>;
  onDelete: () => unknown;
};

const kindIcons = { cv: FileUser, lettre: Mail, demande: BriefcaseBusiness };
const menuIcon = { size: 18, strokeWidth: 1.75, "aria-hidden": true };

export const LibraryCard = ({ item, download, onDelete }: LibraryCardProps) => {
  const router = useWorkspaceRouter();
  const isMounted = useIsMounted();
  const withReturnTo = useWithReturnTo();
  const espace = useEspaceActive().contexte?.espace;
  const rootRef = useRef<HTMLDivElement>(null);
  const name = libraryItemName(item);
  const [isExporting, setExporting] = useState(false);

  /** A draft moves into the workspace before it opens there. Somebody else may have written it on a shared device. */
  const { run: goTo } = useAction(
    async (path: string) => {
      const target = espace ? await transferLocalDraftToWorkspace(path, espace.espaceId) : path;
      if (isMounted()) router.push(target);
    },
    {
      confirm: () =>
        espace && isLocalDraftId(item.id)
          ? {
              title: "Ce document est-il à vous ?",
              text: `« ${name} » a été écrit sur cet appareil par une personne non connectée. Il sera déplacé dans l’espace « ${espace.nom} ».`,
              confirmButtonText: "Oui, le déplacer",
              cancelButtonText: "Non, le laisser ici",
            }
          : null,
    },
  );
  const open = () => goTo(withReturnTo(documentEditorPath(item.kind, item.id)));

  // The export itself waits until these pages are laid out.
  const resolveCvRootElement = async () => {
    // After the click: rendering in the middle of it would disable the menu's entry, and the menu would stay open.
    await Promise.resolve();
    flushSync(() => setExporting(true));
    if (!rootRef.current) throw new Error("L’aperçu CV complet de la bibliothèque n’est pas prêt.");
    return rootRef.current;
  };
  const downloadEntry = (dataCv: LibraryCv) => ({
    key: "download",
    label: "Télécharger",
    icon: <Download {...menuIcon} />,
    disabled: download.isDownloading,
    onClick: async () => {
      if (isLocalDraftId(dataCv.id)) {
        // The way back is the draft's own page: it moves into the workspace with it, and the library lists it no more.
        const path = `/espace/tasmio/apercu/cv/${dataCv.id}`;
        return espace ? goTo(path) : router.push(tasmioSignInPath(path));
      }
      await download.downloadCv({ dataCv, resolveCvRootElement });
      setExporting(false);
    },
  });

  const details = libraryItemDetails(item);
  const KindIcon = kindIcons[item.kind];
  return (
    <article className="relative flex min-w-0 flex-col overflow-clip rounded-card border border-line bg-surface">
      <div className="border-line border-b">
        <DocumentLibraryThumbnail item={item} renderFullCv={isExporting} rootRef={rootRef} />
        {/* It covers the whole card, below the menu. */}
        <button
          type="button"
          aria-label={`Modifier ${name}`}
          title={name}
          onClick={open}
          className="absolute inset-0 cursor-pointer rounded-card -outline-offset-2 transition-colors hover:bg-accent/10"
        />
      </div>
      <footer className="flex flex-1 flex-col gap-0.5 p-3">
        <p className="flex items-center gap-1.5 text-muted text-sm">
          <KindIcon size={16} strokeWidth={1.75} aria-hidden className="shrink-0" />
          <span className="truncate">{libraryItemType(item)}</span>
        </p>
        <h2 className="wrap-anywhere line-clamp-3 font-semibold">{keepSignsWithWords(libraryItemTitle(item))}</h2>
        {details && <p className="wrap-anywhere line-clamp-3 text-sm">{keepSignsWithWords(details)}</p>}
        <div className="mt-auto -mr-2 -mb-2 flex items-center justify-between">
          <p className="text-pretty text-muted text-sm/4.5">
            {formatModifiedAgo(item.modifiedAt)}
            {typeof item.id === "string" && ", sur cet appareil"}
          </p>
          <div className="relative">
            <MenuModal
              ariaLabel={`Actions sur ${name}`}
              items={[
                { key: "edit", label: "Modifier", icon: <Pen {...menuIcon} />, onClick: open },
                ...(item.kind === "cv" ? [downloadEntry(item.cv)] : []),
                {
                  key: "delete",
                  label: "Supprimer",
                  icon: <Trash2 {...menuIcon} />,
                  danger: true,
                  disabled: isExporting,
                  onClick: onDelete,
                },
              ]}
            />
          </div>
        </div>
      </footer>
    </article>
  );
};
