/*
 * Draws one button for each module it is given and reports the choice to its parent; it keeps no
 * state and changes no pane itself.
 */
import { Button } from "@/ui/buttons/Button";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import type { SplitModuleChoice } from "./moduleChoices";

type ModuleChooserProps = {
  /**
   * Expected to be filtered already, as every entry can be clicked. When empty, a message takes
   * the place of the buttons.
   */
  choices: SplitModuleChoice[];
  onChoose: (module: SplitModuleChoice) => void;
  /**
   * Offered even when there are no choices, so the user always has a way out.
   */
  onLeaveEmpty: () => void;
};

/** Asks which module a pane shows. */
export const ModuleChooser = ({ choices, onChoose, onLeaveEmpty }: ModuleChooserProps) => (
  <div className="mx-auto flex max-w-xl flex-col items-center gap-4 py-8">
    <h2 className="font-semibold text-lg">Choisissez un module</h2>
    {choices.length === 0 && <p className="text-muted">Aucun autre module n’est disponible.</p>}
    <div className="grid w-full grid-cols-[repeat(auto-fill,minmax(8.5rem,1fr))] gap-2">
      {choices.map((module) => (
        <button
          key={module.code}
          type="button"
          className="flex flex-col items-center gap-2 rounded-card border border-line bg-surface p-4 text-center font-semibold hover:border-accent hover:bg-accent-soft"
          onClick={() => onChoose(module)}
        >
          <ModuleLogo moduleKey={module.code} size={34} />
          {module.label}
        </button>
      ))}
    </div>
    <Button look="quiet" onClick={onLeaveEmpty}>
      Laisser ce panneau vide
    </Button>
  </div>
);
