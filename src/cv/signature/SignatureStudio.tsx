/*
 * Offers two tabs, one to import a picture and one to draw, and turns the active one into a PNG
 * when the user confirms. The outer component holds the pen, and the dialog inside holds
 * everything that must be forgotten on closing: mode, strokes, chosen file and errors. The toolbar
 * and the surface both change one stroke history kept here. Confirming builds the result, waits
 * for the caller to accept it, and shows any failure in the alert.
 */
import type { Stage } from "konva/lib/Stage";
import { ImageUp } from "lucide-react";
import { Tabs } from "radix-ui";
import { useRef, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { useObjectUrl } from "@/ui/inputs/files/useObjectUrl";
import { Modal } from "@/ui/modal/Modal";
import { encodeCanvas } from "@/ui/photoEditor/canvasSurface";
import { fitSignatureImage } from "./fitSignatureImage";
import { SignatureSurface } from "./SignatureSurface";
import { SignatureToolbar } from "./SignatureToolbar";
import { type Pen, type SignatureDrawing, type StrokeHistory, signatureSize } from "./signatureDrawing";
import { drawingToSvg } from "./strokePath";

export type SignatureMode = "import" | "draw";

/**
 * Told apart by `source`. Both have the PNG; an import adds the file as it was picked, and a
 * drawing adds its vector form and the strokes from which it can be edited again.
 */
export type SignatureStudioResult =
  | { source: "import"; png: Blob; importedFile: File }
  | { source: "draw"; png: Blob; svg: string; document: SignatureDrawing };

type SignatureStudioProps = {
  open: boolean;
  title?: string;
  initialMode?: SignatureMode;
  /**
   * Only its strokes are read, to fill the sheet at opening and on reset.
   */
  initialDocument?: SignatureDrawing;
  /** The current signature, shown in the import pane until a file is chosen. */
  existingImageUrl?: string | null;
  disabled?: boolean;
  onCancel: () => void;
  /** Awaited; the message of a rejection is shown in the studio. Closing is left to the caller. */
  onConfirm: (result: SignatureStudioResult) => unknown;
};

/** Makes a signature from a drawing or a picture. Each opening starts afresh, but for the pen. */
export const SignatureStudio = ({ open, ...props }: SignatureStudioProps) => {
  // Held outside the dialog, because the line below unmounts the dialog on closing and its state
  // goes with it.
  const [pen, setPen] = useState<Pen>({ tool: "pen", size: 4, color: "#111827" });
  return open && <StudioDialog {...props} pen={pen} onPenChange={setPen} />;
};

const modes = [
  { mode: "import", label: "Importer une signature" },
  { mode: "draw", label: "Signer à l’écran" },
] as const;

type StudioDialogProps = Omit<SignatureStudioProps, "open"> & { pen: Pen; onPenChange: (pen: Pen) => void };

const StudioDialog = ({
  title = "Studio de signature",
  initialMode = "draw",
  initialDocument,
  existingImageUrl = null,
  disabled = false,
  onCancel,
  onConfirm,
  pen,
  onPenChange,
}: StudioDialogProps) => {
  // The state below reads this at mounting only, so later changes of the props don't disturb a
  // drawing in progress. `reset` uses it again.
  const initialHistory: StrokeHistory = { strokes: initialDocument?.strokes ?? [], redoStack: [] };
  const [mode, setMode] = useState(initialMode);
  const [history, setHistory] = useState(initialHistory);
  const [file, setFile] = useState<File | null>(null);
  // Kept apart from the error of `confirm`, because picking a file isn't part of that action. The
  // alert gives this one precedence.
  const [pickError, setPickError] = useState<string | null>(null);
  // A file chosen in this session hides the current signature.
  const previewUrl = useObjectUrl(file) ?? existingImageUrl;
  // Null while the import tab is shown, since the inactive pane is unmounted. The strokes live in
  // `history`, so they survive a change of tab.
  const stage = useRef<Stage>(null);

  const importResult = async (): Promise<SignatureStudioResult> => {
    // The current signature in the preview doesn't count as a choice: confirming it without
    // picking a file ends here.
    if (!file) throw new Error("Sélectionnez une image de signature à importer.");
    return { source: "import", png: await fitSignatureImage(file, signatureSize), importedFile: file };
  };
  const drawResult = async (): Promise<SignatureStudioResult> => {
    if (!stage.current || history.strokes.length === 0) throw new Error("Dessinez une signature avant de continuer.");
    // At least two pixels per CSS pixel, to keep the lines sharp on simple screens: a sheet shown
    // 280 wide gives a picture 560 wide, or 840 at a ratio of 3. The size of the PNG therefore
    // depends on the width shown.
    const snapshot = stage.current.toCanvas({ pixelRatio: Math.max(2, window.devicePixelRatio || 1) });
    const png = await encodeCanvas(snapshot, { failure: "La conversion PNG de la signature a échoué." });
    // The strokes are in units of the full sheet, not of the screen, so they go with
    // `signatureSize` whatever the width shown. The redo stack is left out.
    const drawing: SignatureDrawing = { version: 1, ...signatureSize, strokes: history.strokes };
    return { source: "draw", png, svg: drawingToSvg(drawing), document: drawing };
  };
  const confirm = useAction(
    async () => {
      // A leftover picking error would hide the error of this attempt, as it comes first in the
      // alert.
      setPickError(null);
      // The caller's work is awaited inside the action, so the button stays busy and the sheet
      // locked until the upload ends, and a rejection becomes `confirm.error`.
      await onConfirm(await (mode === "import" ? importResult() : drawResult()));
    },
    { failure: "La création de la signature a échoué.", inlineError: true },
  );

  const clearErrors = () => {
    setPickError(null);
    confirm.clearError();
  };
  const changeMode = (value: string) => {
    clearErrors();
    // The tabs hand over a plain string, which is narrowed here to one of the two modes.
    setMode(value === "import" ? "import" : "draw");
  };
  const pick = (picked: File) => {
    clearErrors();
    // Checks only the type that the browser declares. Text named "faux.png" gets through and fails
    // later, on decoding. A refused file leaves the previous choice in place.
    if (picked.type.startsWith("image/")) setFile(picked);
    else setPickError("Le fichier sélectionné doit être une image.");
  };
  // Goes back to the initial strokes, which are not necessarily none, and forgets what could be
  // redone. The tab and the pen stay as they are.
  const reset = () => {
    clearErrors();
    setHistory(initialHistory);
    setFile(null);
  };

  return (
    <Modal
      open
      titre={title}
      onClose={onCancel}
      actions={
        <>
          <Button disabled={confirm.isPending} onClick={reset}>
            Réinitialiser
          </Button>
          <Button look="main" busy={confirm.isPending} disabled={disabled} onClick={() => confirm.run()}>
            {confirm.isPending ? "Enregistrement…" : "Utiliser cette signature"}
          </Button>
        </>
      }
    >
      <Tabs.Root value={mode} onValueChange={changeMode}>
        <Tabs.List aria-label="Mode de signature" className="-mt-2 mb-3 flex border-line border-b">
          {modes.map(({ mode: value, label }) => (
            <Tabs.Trigger
              key={value}
              value={value}
              className="-mb-px min-h-11 border-transparent border-b-2 px-2 font-semibold text-muted aria-selected:border-accent aria-selected:text-accent max-sm:grow sm:px-4"
            >
              {label}
            </Tabs.Trigger>
          ))}
        </Tabs.List>
        <Tabs.Content value="import" tabIndex={-1}>
          <ImportPane previewUrl={previewUrl} onPick={pick} />
        </Tabs.Content>
        <Tabs.Content value="draw" tabIndex={-1} className="space-y-3">
          <SignatureToolbar pen={pen} onPenChange={onPenChange} history={history} onHistoryChange={setHistory} />
          <SignatureSurface
            stageRef={stage}
            strokes={history.strokes}
            pen={pen}
            disabled={disabled || confirm.isPending}
            onChange={setHistory}
            onStrokeEnd={clearErrors}
          />
        </Tabs.Content>
      </Tabs.Root>
      <InlineAlert error={pickError ?? confirm.error} className="mt-3" />
    </Modal>
  );
};

/**
 * The visible button opens the hidden file input, which can't be clicked by the user. The `accept`
 * filter is only a hint to the picker, so the parent checks the type again in `onPick`.
 */
const ImportPane = ({ previewUrl, onPick }: { previewUrl: string | null; onPick: (file: File) => void }) => {
  const picker = useRef<HTMLInputElement>(null);
  return (
    <div className="flex min-h-75 flex-col items-center justify-center gap-4 rounded-card border border-field-line border-dashed p-4">
      {previewUrl ? (
        <img
          src={previewUrl}
          alt="Aperçu de la signature importée"
          className="max-h-65 max-w-full rounded-control bg-paper object-contain"
        />
      ) : (
        <ImageUp size={48} strokeWidth={1.75} className="text-muted" aria-hidden />
      )}
      <Button onClick={() => picker.current?.click()}>Choisir une image</Button>
      <input
        ref={picker}
        type="file"
        accept="image/*"
        hidden
        onChange={({ target }) => {
          const picked = target.files?.[0];
          // Cleared after the file is taken, so that choosing a refused file again still gives an
          // answer.
          target.value = "";
          if (picked) onPick(picked);
        }}
      />
    </div>
  );
};
