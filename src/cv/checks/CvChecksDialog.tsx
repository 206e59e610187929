/*
 * Asks what to do about the remaining checks before a CV is downloaded. The carousel keeps its own
 * position and reports each move; the dialog records the id so that its main button acts on the
 * card in view. Every button closes the dialog, and two of them then run an action.
 */
import { Info } from "lucide-react";
import { Dialog } from "radix-ui";
import { useState } from "react";
import type { KnownSectionKey } from "@/documents/records/sectionKeys";
import { Button } from "@/ui/buttons/Button";
import { DialogSurface } from "@/ui/modal/DialogSurface";
import type { CvCheck } from "./buildCvChecks";
import { CvChecksCarousel } from "./CvChecksCarousel";

type CvChecksDialogProps = {
  checks: CvCheck[];
  /**
   * `focusIndex` is the zero-based entry within the section: "langues" with 1 opens the second
   * language. It is undefined when the check concerns no single entry.
   */
  onOpen: (section: KnownSectionKey, focusIndex?: number) => void;
  onDownload: () => void;
  /** Called for every way out, before `onOpen` or `onDownload`. */
  onClose: () => void;
};

/** Before a download: complete the check on display, or download the CV as it is. */
export const CvChecksDialog = ({ checks, onOpen, onDownload, onClose }: CvChecksDialogProps) => {
  const [shownId, setShownId] = useState<string | null>(null);
  // Falls back to the first check, as the carousel does, when nothing has moved yet or the
  // recorded check has gone. Both must follow the same rule, or the button would open another
  // check than the one shown.
  const shown = checks.find(({ id }) => id === shownId) ?? checks[0];
  // With no checks the dialog renders nothing, and `onClose` isn't called: the parent must handle
  // that case.
  if (!shown) return null;

  // Returns a click handler, so nothing runs while rendering.
  const closeThen = (action: () => void) => () => {
    onClose();
    action();
  };
  return (
    <DialogSurface onDismiss={onClose} className="w-160">
      <div className="grid grid-cols-1 gap-4 overflow-y-auto p-6">
        <Info size={32} strokeWidth={1.75} className="text-info" aria-hidden />
        <div className="grid gap-1">
          <Dialog.Title className="font-semibold text-lg">Contrôle automatique du CV</Dialog.Title>
          <p className="text-muted">
            {checks.length > 1 ? `Ces ${checks.length} conseils sont calculés` : "Ce conseil est calculé"} à partir des
            informations du CV, sans IA générative. Vous pouvez compléter un point ou télécharger le CV tel quel.
          </p>
        </div>
        <div data-cv-suggestion-carousel-root>
          <CvChecksCarousel checks={checks} onActiveItemChange={({ id }) => setShownId(id)} />
        </div>
        <div className="flex flex-wrap justify-end gap-2 max-sm:*:grow">
          <Button look="quiet" onClick={onClose}>
            Annuler
          </Button>
          <Button onClick={closeThen(onDownload)}>Télécharger tel quel</Button>
          <Button look="main" onClick={closeThen(() => onOpen(shown.section, shown.focusIndex))}>
            Compléter ce point
          </Button>
        </div>
      </div>
    </DialogSurface>
  );
};
