/*
 * Gives a settings tab its heading and a reset button. The tab's key selects a row of texts
 * together with a reset function; a click runs that function through `useAction`, with a
 * confirmation text and a success message, and the result goes to the caller's `updateCv`.
 */
import { RotateCcw } from "lucide-react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { useAction } from "@/ui/data/useAction";
import { resetCvFormats, resetCvOrganisation, resetCvStyle, type UpdateCv } from "./cvStylePatch";

/**
 * Each `text` tells the user what a reset changes and what it leaves alone, so it has to be kept
 * in step with the `reset` function beside it. The keys also define which values the `tab` prop
 * accepts.
 */
const tabs = {
  style: {
    title: "Style",
    reset: resetCvStyle,
    name: "Réinitialiser le style",
    hint: "Rétablir le style par défaut du modèle",
    text: "Les polices, styles de titres, espacements et marges seront restaurés selon le modèle actuel. La couleur, les formats et le contenu resteront inchangés.",
    success: "Style réinitialisé. Le style par défaut du modèle a été restauré.",
  },
  format: {
    title: "Formats",
    reset: resetCvFormats,
    name: "Réinitialiser les formats",
    hint: "Rétablir les formats par défaut du modèle",
    text: "Les formats de dates, de langues et de colonnes seront restaurés selon le modèle actuel. Le contenu et les autres réglages resteront inchangés.",
    success: "Formats réinitialisés. Les formats par défaut du modèle ont été restaurés.",
  },
  organisation: {
    title: "Organisations et Sections",
    reset: resetCvOrganisation,
    name: "Réinitialiser l’ordre des sections",
    hint: "Rétablir l’ordre par défaut des sections",
    text: "L’ordre des sections de ce CV sera remplacé par celui du modèle actuel. Les contenus, titres et réglages resteront inchangés.",
    success: "Organisation réinitialisée. L’organisation par défaut du modèle a été restaurée.",
  },
};

/** A tab's title, and the button that brings its settings back to the model's. */
export const ResettableTabHeader = ({ tab, updateCv }: { tab: keyof typeof tabs; updateCv: UpdateCv }) => {
  const { title, reset, name, hint, text, success } = tabs[tab];
  // `reset` is passed uncalled: `updateCv` accepts a function and can apply it to the CV as it is
  // then, not as it was when the header rendered.
  const action = useAction(async () => updateCv(reset), {
    // The button's accessible name doubles as the question, for example "Réinitialiser le style
    // ?".
    confirm: () => ({ title: `${name} ?`, text, confirmButtonText: "Réinitialiser" }),
    success,
  });
  return (
    <div className="flex items-center justify-between gap-2 pl-1">
      <h2 className="font-semibold text-lg">{title}</h2>
      <BoutonIcon icon={RotateCcw} className="btn-discret" title={hint} aria-label={name} onClick={() => action.run()}>
        Réinitialiser
      </BoutonIcon>
    </div>
  );
};
