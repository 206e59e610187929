import { CancelledError } from "@tanstack/react-query";
import { Download, Star, Trash2 } from "lucide-react";
import { useId } from "react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { Image } from "@/core/navigation/Image";
import type { ConsumerModule } from "@/core/records/consumerModules";
import { saveFile } from "@/core/shell/saveFile";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import { showToast } from "@/ui/toasts/showToast";
import { businessReferencesApi } from "../../references/businessReferencesApi";
import type { ArticleMedia } from "../../references/records/articleCatalog";
import { validateCatalogMedia } from "./validateCatalogMedia";

type PendingMediaSectionProps = { files: File[]; onChange: (files: File[]) => void; busy: boolean };

/** The gallery of a product that doesn't exist yet: its files wait for the creation. */
export const PendingMediaSection = ({ files, onChange, busy }: PendingMediaSectionProps) => (
  <>
    <GalleryDropZone
      help="Les images seront téléversées après la création du produit."
      files={files}
      disabled={busy}
      onFiles={(dropped) => onChange([...files, ...dropped])}
    />
    {files.length > 0 && (
      <div className="flex flex-wrap items-center justify-between gap-2">
        <p>{files.length} image(s) en attente de création</p>
        <Button onClick={() => onChange([])}>Vider la sélection</Button>
      </div>
    )}
  </>
);

type ProductMediaSectionProps = {
  consumerModule: ConsumerModule;
  articleId: number;
  media: ArticleMedia[];
  onReload: () => Promise<unknown>;
  busy: boolean;
};

/** The gallery of a stored product: each change is sent at once. */
export const ProductMediaSection = ({ consumerModule, articleId, media, onReload, busy }: ProductMediaSectionProps) => {
  /** Also reloads after a failure, which may have come halfway. */
  const thenReload = async (write: () => Promise<unknown>) => {
    await write().catch(async (error) => {
      await onReload().catch(() => null);
      throw error;
    });
    // Sent again, a picture would stand there twice.
    await onReload().catch((cause) => {
      // The dialog was closed meanwhile.
      if (cause instanceof CancelledError) return;
      throw new Error("C’est enregistré, mais la galerie n’a pas pu être rechargée : rouvrez le produit.", { cause });
    });
  };
  const upload = useAction(
    (files: File[]) =>
      thenReload(async () => {
        for (const file of files) await businessReferencesApi.uploadCatalogMedia(consumerModule, articleId, file);
      }),
    { failure: "Impossible de transférer les médias." },
  );
  const change = useAction(
    (operation: "makeCatalogMediaPrimary" | "deleteCatalogMedia", { id }: ArticleMedia) =>
      thenReload(() => businessReferencesApi[operation](consumerModule, articleId, id)),
    { failure: "Modification du média impossible." },
  );
  const download = useAction(
    async ({ id, fileName }: ArticleMedia) =>
      saveFile(await businessReferencesApi.downloadCatalogMedia(consumerModule, articleId, id), fileName),
    { failure: "Téléchargement impossible." },
  );
  const isWorking = busy || upload.isPending || change.isPending || download.isPending;

  return (
    <fieldset disabled={isWorking} aria-busy={isWorking} className="flex min-w-0 flex-col gap-3">
      <GalleryDropZone help="Les images sont enregistrées immédiatement." disabled={isWorking} onFiles={upload.run} />
      <ul className="divide-y divide-line empty:hidden">
        {media.map((item) => (
          <MediaRow
            key={item.id}
            media={item}
            onDownload={() => download.run(item)}
            onMakePrimary={() => change.run("makeCatalogMediaPrimary", item)}
            onDelete={() => change.run("deleteCatalogMedia", item)}
          />
        ))}
      </ul>
    </fieldset>
  );
};

type GalleryDropZoneProps = { help: string; files?: File[]; disabled: boolean; onFiles: (files: File[]) => void };

const GalleryDropZone = ({ help, files, disabled, onFiles }: GalleryDropZoneProps) => (
  <FileDropZone
    id={useId()}
    label="Galerie et documents techniques"
    placeholder="Déposer des images ou des fiches PDF"
    accept="image/*,.pdf"
    maxFiles={10}
    showPreview={false}
    help={help}
    file={files}
    disabled={disabled}
    onFile={(dropped: File[]) => {
      const fault = validateCatalogMedia(dropped);
      if (fault) showToast("error", fault);
      else onFiles(dropped);
    }}
  />
);

type MediaRowProps = { media: ArticleMedia; onDownload: () => void; onMakePrimary: () => void; onDelete: () => void };

const MediaRow = ({ media: { url, fileName, isPrimary }, onDownload, onMakePrimary, onDelete }: MediaRowProps) => {
  const picture = dodiVozodaraURL("articles", url);
  return (
    <li className="flex flex-wrap items-center gap-3 py-3">
      {picture && (
        <Image
          src={picture}
          alt={fileName}
          width={200}
          height={120}
          className="h-30 w-50 rounded-control bg-canvas object-contain"
        />
      )}
      <div className="flex min-w-0 flex-1 basis-64 flex-col gap-2">
        <strong className="wrap-anywhere font-semibold">{fileName}</strong>
        <div className="flex flex-wrap items-center gap-2">
          {!url && (
            <BoutonIcon icon={Download} onClick={onDownload}>
              Télécharger le document PDF
            </BoutonIcon>
          )}
          {isPrimary && (
            <StatusBadge tone="accent" icon={Star}>
              Photo principale
            </StatusBadge>
          )}
          {url && !isPrimary && (
            <BoutonIcon icon={Star} onClick={onMakePrimary}>
              Définir comme photo principale
            </BoutonIcon>
          )}
          <BoutonIcon icon={Trash2} danger onClick={onDelete}>
            Supprimer
          </BoutonIcon>
        </div>
      </div>
    </li>
  );
};
