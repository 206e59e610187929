/*
 * Shows the current signature with its print options, and turns a picked or drawn signature into a
 * file for the caller. Nothing is stored here: the picture and the options come in as props, and
 * changes go out through callbacks. The only state is whether the studio is open and in which
 * mode. A file from the hidden input goes straight to the caller, while the studio first produces
 * a PNG, which is then handed over under a fixed name.
 */
import { ImageUp, PenLine, Trash2 } from "lucide-react";
import { useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { defaultSignatureOptions, type SignatureOptions } from "@/documents/records/cv";
import { pictureUrl } from "@/documents/renderers/shared/pictures";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import type { SignatureMode, SignatureStudioResult } from "./SignatureStudio";

/**
 * The static import above takes only types, which leave nothing at run time, so this dynamic
 * import is the one link to the studio and to the Konva code that it brings.
 */
const SignatureStudio = dynamic(() => import("./SignatureStudio").then((module) => module.SignatureStudio));

type SignatureEditorProps = {
  /** The stored path or data URL of the current signature; empty for none. */
  signatureImage: string;
  /**
   * An absent option takes its default when the two are merged below. A key that is present but
   * undefined would replace the default.
   */
  options?: Partial<SignatureOptions>;
  /** The id of the hidden file picker, for a page that opens it itself. */
  inputId?: string;
  /** Receives only the option that changed. */
  onChangeOptions: (change: Partial<SignatureOptions>) => void;
  /** Receives a picked file, and the studio's result when there is no `onUploadSignature`. */
  onRequestCrop?: (file: File) => void;
  /** Awaited; the message of a rejection is shown, and the studio stays open. */
  onUploadSignature?: (file: File) => unknown;
  /**
   * Called as soon as the bin is clicked; a confirmation, if wanted, is up to the caller.
   */
  onDeleteSignature: () => void;
  /**
   * Applied to the fieldset, which disables the native controls inside it, and passed on to the
   * studio as well.
   */
  disabled?: boolean;
};

/** The signature of a CV or a letter: its picture, the ways to make one, and where it is printed. */
export const SignatureEditor = ({
  signatureImage,
  options,
  inputId,
  onChangeOptions,
  onRequestCrop,
  onUploadSignature,
  onDeleteSignature,
  disabled = false,
}: SignatureEditorProps) => {
  // Null until first opened; from then on the studio stays mounted, and keeps its pen.
  const [studio, setStudio] = useState<{ mode: SignatureMode; isOpen: boolean } | null>(null);
  // The mode takes effect because the studio's dialog is mounted anew at each opening and reads it
  // as its initial mode.
  const openStudio = (mode: SignatureMode) => setStudio({ mode, isOpen: true });
  // Keeps the mode and changes only the flag. Setting null instead would unmount the studio and
  // lose the pen.
  const closeStudio = () => setStudio((held) => held && { ...held, isOpen: false });
  const imageUrl = pictureUrl(signatureImage);

  // The cropper comes first here and the upload comes first in `keepResult`. With both callbacks
  // given, a raw file is sent to be cropped, while a finished PNG skips that step. With neither,
  // nothing happens.
  const handOff = useAction(async (file: File) => (onRequestCrop ?? onUploadSignature)?.(file), {
    failure: "L’importation de la signature a échoué.",
  });
  // Uses only the PNG; the SVG, the strokes and the imported file that the studio also offers are
  // dropped. A rejection leaves before `closeStudio` and travels back to the studio, which shows
  // its message, so the drawing is still there for another try.
  const keepResult = async ({ source, png }: SignatureStudioResult) => {
    const name = source === "import" ? "signature-importee.png" : "signature-dessinee.png";
    await (onUploadSignature ?? onRequestCrop)?.(new File([png], name, { type: "image/png" }));
    closeStudio();
  };

  return (
    <fieldset disabled={disabled} className="@container flex flex-col gap-3">
      <legend className="mb-3 font-semibold text-lg">Signature</legend>
      <div className="grid @md:grid-cols-2 gap-2">
        <Button icon={ImageUp} onClick={() => openStudio("import")}>
          Importer une signature
        </Button>
        <Button icon={PenLine} onClick={() => openStudio("draw")}>
          Signer à l’écran
        </Button>
      </div>
      <CurrentSignature
        imageUrl={imageUrl}
        onOpen={() => openStudio(imageUrl ? "import" : "draw")}
        onDelete={onDeleteSignature}
      />
      <input
        id={inputId}
        type="file"
        accept="image/*"
        hidden
        onChange={({ target }) => {
          // The file is taken before the value is cleared, since clearing empties the list. The
          // clearing lets the same file be picked twice in a row, which would otherwise fire no
          // change event.
          const file = target.files?.[0];
          target.value = "";
          if (file) void handOff.run(file);
        }}
      />
      <OptionFields options={{ ...defaultSignatureOptions, ...options }} onChange={onChangeOptions} />
      {studio && (
        <SignatureStudio
          open={studio.isOpen}
          initialMode={studio.mode}
          existingImageUrl={imageUrl}
          disabled={disabled}
          onCancel={closeStudio}
          onConfirm={keepResult}
        />
      )}
    </fieldset>
  );
};

type CurrentSignatureProps = { imageUrl: string | null; onOpen: () => void; onDelete: () => void };

/**
 * The frame is itself a button. With a picture it opens the studio on the import pane, where that
 * picture is previewed; without one it opens on the drawing pane and shows a pen. The bin exists
 * only when there is a picture, and it calls `onDelete` through an arrow so that the click event
 * isn't passed along.
 */
const CurrentSignature = ({ imageUrl, onOpen, onDelete }: CurrentSignatureProps) => (
  <div className="@md:w-80">
    <div className="flex min-h-11 items-center justify-between gap-3">
      <span className="text-muted text-sm">Signature actuelle</span>
      {imageUrl && <BoutonIcon icon={Trash2} danger aria-label="Supprimer la signature" onClick={() => onDelete()} />}
    </div>
    <button
      type="button"
      title="Ouvrir le studio de signature"
      aria-label="Ouvrir le studio de signature"
      onClick={onOpen}
      className={`flex h-40 w-full items-center justify-center rounded-card border border-field-line border-dashed p-2 text-muted disabled:opacity-55 ${imageUrl ? "bg-paper" : ""}`}
    >
      {imageUrl ? (
        <img src={imageUrl} alt="Signature" width={320} height={160} className="size-full object-contain" />
      ) : (
        <PenLine size={32} strokeWidth={1.75} aria-hidden />
      )}
    </button>
  </div>
);

/**
 * `as const` keeps the values as literal types, so that looking one up in the list gives a value
 * that `SignatureOptions` accepts.
 */
const placements = [
  { value: "section-end", label: "Fin de section" },
  { value: "page-bottom", label: "Bas de page" },
] as const;

const positions = [
  { value: "left", label: "Gauche" },
  { value: "center", label: "Centre" },
  { value: "right", label: "Droite" },
] as const;

type OptionFieldsProps = { options: SignatureOptions; onChange: SignatureEditorProps["onChangeOptions"] };

/**
 * Each control reports its own key alone: choosing "Bas de page" sends a placement of
 * "page-bottom" and nothing else. The choice is looked up in its list to recover the literal type,
 * and a value that isn't there gives undefined. Unticking the upper label hides its text field but
 * sends no change to the text, so ticking it again brings the same words back, as long as the
 * caller keeps them.
 */
const OptionFields = ({ options, onChange }: OptionFieldsProps) => (
  <div className="grid @md:grid-cols-2 items-start gap-3">
    <Select
      label="Emplacement"
      mode="label"
      options={placements}
      value={options.placement}
      onChange={(chosen) => onChange({ placement: placements.find(({ value }) => value === chosen)?.value })}
    />
    <Select
      label="Alignement"
      mode="label"
      options={positions}
      value={options.position}
      onChange={(chosen) => onChange({ position: positions.find(({ value }) => value === chosen)?.value })}
    />
    <div className="flex flex-col gap-1">
      <Checkbox
        label="Afficher un libellé au-dessus"
        value={options.showInterestedLabel}
        onChange={(showInterestedLabel) => onChange({ showInterestedLabel })}
      />
      {options.showInterestedLabel && (
        <Input
          label="Libellé au-dessus"
          mode="label"
          placeholder="Ex. L’intéressé, Le candidat, Signature"
          value={options.interestedLabel}
          onChange={({ target }) => onChange({ interestedLabel: target.value })}
        />
      )}
    </div>
    <Checkbox
      label="Afficher le nom sous la signature"
      value={options.showNameBelow}
      onChange={(showNameBelow) => onChange({ showNameBelow })}
    />
  </div>
);
