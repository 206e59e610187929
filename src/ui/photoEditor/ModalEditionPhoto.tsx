/*
 * Lets a person frame, adjust and optionally cut out an image, then hands the exported blob to the
 * caller. One edition state feeds the preview, the panel and the export, so the three agree on
 * position, filters and background. The picture shown is the server's cut-out if the current file
 * has one, else the file itself. Confirming draws from the displayed image element, so that
 * element must be there first.
 */
import { WandSparkles } from "lucide-react";
import { useRef, useState } from "react";
import { useAction } from "@/ui/data/useAction";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { useObjectUrl } from "@/ui/inputs/files/useObjectUrl";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { Button } from "../buttons/Button";
import { Modal } from "../modal/Modal";
import { CropFrame } from "./CropFrame";
import { drawPhoto } from "./drawPhoto";
import { describeZoom, EditionPanel } from "./EditionPanel";
import { type PhotoEdition, startEdition } from "./photoEdition";
import { frameOf, outputSizeOf } from "./photoGeometry";
import { removeBackground } from "./removeBackground";

type ModalEditionPhotoProps = {
  /** The image to edit: the dialog is open while there is one. */
  file: Blob | null;
  onCancel: () => void;
  /** Receives the image as it is to be kept; a rejection is shown as a toast. Closing is left to the caller. */
  onConfirm: (image: Blob) => unknown;
  title?: string;
  /** Width / height of the result. */
  ratio?: number;
  /** The look of the frame: what is kept is always the full rectangle. */
  shape?: "square" | "circle" | "rectangle";
  /**
   * In pixels. The height follows from the ratio unless outputHeight is a positive number: 800 at
   * a ratio of 4/3 gives 600.
   */
  outputWidth?: number;
  outputHeight?: number;
  /**
   * Gives way to PNG when a cut-out is kept with its transparency.
   */
  outputType?: string;
  /**
   * From 0 to 1, for lossy formats; PNG ignores it.
   */
  quality?: number;
  /** Null for none. */
  backgroundColor?: string | null;
  /**
   * Besides the tools in the panel, this turns on the separation of ink from paper at export.
   */
  enableSignatureTools?: boolean;
  /** Offers the server’s cut-out, which needs an active workspace with the CV module. */
  enableBackgroundRemoval?: boolean;
};

/** Frames and retouches a picked image before it is kept. */
export const ModalEditionPhoto = ({
  file,
  onCancel,
  onConfirm,
  title = "Modifier la photo",
  ratio = 1,
  shape = "square",
  outputWidth = 800,
  outputHeight,
  outputType = "image/jpeg",
  quality = 0.92,
  backgroundColor = "#ffffff",
  enableSignatureTools = false,
  enableBackgroundRemoval = false,
}: ModalEditionPhotoProps) => {
  // The cut-out is stored with the file it came from, so that it can be matched against the
  // current one.
  const [removal, setRemoval] = useState<{ originalFile: Blob; cutOut: Blob } | null>(null);
  // Once the caller passes another file, the old cut-out no longer matches and is ignored, without
  // an effect to clear it.
  const cutOut = removal?.originalFile === file ? removal.cutOut : null;
  const source = useObjectUrl(cutOut ?? file);
  // Filled by CropFrame; the export reads its pixels from this element.
  const image = useRef<HTMLImageElement>(null);
  const [edition, setEdition] = useState(() => startEdition(backgroundColor));
  // Merges into the latest state rather than the rendered one, so a change made after an await
  // keeps what was edited in the meantime.
  const edit = (changes: Partial<PhotoEdition>) => setEdition((held) => ({ ...held, ...changes }));
  const frame = frameOf(ratio);

  const remove = useAction(
    async (originalFile: Blob) => {
      // On a second run the current cut-out is sent, not the original. The request is awaited
      // before anything is stored: if it fails, the picture and the edition stay as they were.
      setRemoval({ originalFile, cutOut: await removeBackground(cutOut ?? originalFile) });
      // The new picture starts centred, upright and covering the frame; brightness and the other
      // adjustments are kept. Transparency is what lets the export choose PNG.
      edit({ isTransparent: true, zoom: 0, x: 0, y: 0, rotation: 0 });
    },
    { failure: (error) => getErrorMessage(error, "La suppression du fond a échoué."), inlineError: true },
  );

  // Drops the cut-out as well as the adjustments, so the original file is shown again. With the
  // default white background, the next export is then a JPEG.
  const reset = () => {
    setRemoval(null);
    remove.clearError();
    setEdition(startEdition(backgroundColor));
  };

  // Being async, it turns the throw below into a rejection, which the catch in confirm relies on.
  const exportImage = async () => {
    if (!image.current) throw new Error("L’image n’est pas encore affichée.");
    return drawPhoto(image.current, frame, edition, {
      size: outputSizeOf(outputWidth, outputHeight, ratio),
      type: cutOut && edition.isTransparent ? "image/png" : outputType,
      quality,
      isSignature: enableSignatureTools,
    });
  };
  const confirm = useAction(
    async () => {
      // Only failures of the export get this general message; the real one stays in the cause.
      const exported = await exportImage().catch((cause: unknown) => {
        throw new Error("Cette image n’a pas pu être préparée. Essayez avec une autre.", { cause });
      });
      // Outside the catch above, so that a refusal by the caller keeps its own message. Awaiting
      // it keeps the action running until the caller is done.
      await onConfirm(exported);
    },
    { onError: (error) => console.error("confirmCrop error", error) },
  );

  // Confirming is disabled while a removal runs, since the picture to export is about to be
  // replaced.
  return (
    <Modal
      open={file !== null}
      titre={title}
      onClose={onCancel}
      actions={
        <Button look="main" busy={confirm.isPending} disabled={remove.isPending} onClick={() => confirm.run()}>
          Valider l’image
        </Button>
      }
    >
      <div className="flex gap-6 max-md:flex-col">
        <section className="top-0 flex flex-col gap-2 self-start max-md:w-full max-md:items-center md:sticky">
          <header className="flex w-full items-end justify-between gap-4">
            <div>
              <span className="text-muted text-sm">Aperçu</span>
              <h4 className="font-semibold">Zone de recadrage</h4>
            </div>
            <span className="text-muted text-sm tabular-nums">
              {frame.width} × {frame.height}
            </span>
          </header>
          <CropFrame {...{ frame, shape, source, edition }} imageRef={image} onEdit={edit} />
          <p className="flex w-full justify-between gap-4 text-muted text-sm">
            Glissez l’image pour ajuster la position
            <span className="tabular-nums">Zoom {describeZoom(edition.zoom)}</span>
          </p>
        </section>
        <EditionPanel
          edition={edition}
          onEdit={edit}
          onReset={reset}
          hasSignatureTools={enableSignatureTools}
          backgroundRemoval={
            enableBackgroundRemoval &&
            file && (
              <BackgroundRemoval
                isDone={cutOut !== null}
                isPending={remove.isPending}
                error={remove.error}
                onRemove={() => remove.run(file)}
              />
            )
          }
        />
      </div>
    </Modal>
  );
};

type BackgroundRemovalProps = { isDone: boolean; isPending: boolean; error: string | null; onRemove: () => void };

/**
 * The label changes after a first success, and a pending run overrides both labels. An error can
 * stand beside the success note, when a new attempt fails after an earlier one worked.
 */
const BackgroundRemoval = ({ isDone, isPending, error, onRemove }: BackgroundRemovalProps) => {
  const label = isDone ? "Recalculer le détourage" : "Supprimer le fond";
  return (
    <>
      <Button icon={WandSparkles} busy={isPending} onClick={onRemove}>
        {isPending ? "Suppression du fond…" : label}
      </Button>
      {isDone && (
        <p role="status" className="text-muted text-sm">
          Fond supprimé automatiquement
        </p>
      )}
      <InlineAlert error={error} />
    </>
  );
};
