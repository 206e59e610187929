import { useRef, useState } from "react";
import { useAction } from "@/ui/data/useAction";
import { useObjectUrl } from "@/ui/inputs/files/useObjectUrl";
import { Button } from "../buttons/Button";
import { Modal } from "../modal/Modal";
import { CropFrame } from "./CropFrame";
import { drawPhoto } from "./drawPhoto";
import { describeZoom, EditionPanel } from "./EditionPanel";
import { type PhotoEdition, startEdition } from "./photoEdition";
import { frameOf, outputSizeOf } from "./photoGeometry";

type ModalEditionPhotoProps = {
  /** The image to edit: the dialog is open while there is one. */
  file: Blob | null;
  onCancel: () => void;
  /** Receives the image as it is to be kept. The dialog leaves closing to its caller. */
  onConfirm: (image: Blob) => unknown;
  title?: string;
  /** Width / height of the result. */
  ratio?: number;
  /** The look of the frame: what is kept is always the full rectangle. */
  shape?: "square" | "circle" | "rectangle";
  outputWidth?: number;
  outputHeight?: number;
  outputType?: string;
  quality?: number;
  /** Null for none. */
  backgroundColor?: string | null;
  enableSignatureTools?: boolean;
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
}: ModalEditionPhotoProps) => {
  const source = useObjectUrl(file);
  const image = useRef<HTMLImageElement>(null);
  const [edition, setEdition] = useState(() => startEdition(backgroundColor));
  const edit = (changes: Partial<PhotoEdition>) => setEdition((held) => ({ ...held, ...changes }));
  const frame = frameOf(ratio);

  const { isPending, run: confirm } = useAction(
    async () => {
      if (!image.current) throw new Error("L’image n’est pas encore affichée.");
      const size = outputSizeOf(outputWidth, outputHeight, ratio);
      await onConfirm(
        await drawPhoto(image.current, frame, edition, {
          size,
          type: outputType,
          quality,
          isSignature: enableSignatureTools,
        }),
      );
    },
    {
      failure: () => "Cette image n’a pas pu être préparée. Essayez avec une autre.",
      onError: (error) => console.error("confirmCrop error", error),
    },
  );

  return (
    <Modal
      open={file !== null}
      titre={title}
      onClose={onCancel}
      actions={
        <Button look="main" busy={isPending} onClick={() => confirm()}>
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
          onReset={() => setEdition(startEdition(backgroundColor))}
          hasSignatureTools={enableSignatureTools}
        />
      </div>
    </Modal>
  );
};
