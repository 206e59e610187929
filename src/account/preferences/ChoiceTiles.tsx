import { Check, type LucideIcon } from "lucide-react";

type ChoiceTilesProps<Choice extends { value: string }> = {
  label: string;
  choices: readonly Choice[];
  /** The value of the choice in force. */
  value: Choice["value"];
  onChoose: (choice: Choice) => void;
};

/** A few choices beside each other, the one in force marked. */
export const ChoiceTiles = <Choice extends { value: string; label: string; icon: LucideIcon }>({
  label,
  choices,
  value,
  onChoose,
}: ChoiceTilesProps<Choice>) => (
  <fieldset aria-label={label} className="flex min-w-0 flex-wrap gap-2">
    {choices.map((choice) => {
      const { icon: Icon } = choice;
      const isChosen = choice.value === value;
      return (
        <button
          key={choice.value}
          type="button"
          aria-pressed={isChosen}
          onClick={() => onChoose(choice)}
          className={`relative flex-1 flex-col gap-1 px-1 py-3 sm:max-w-32 ${isChosen ? "btn-compl-5" : "btn-blanc"}`}
        >
          <Icon size={20} strokeWidth={1.75} aria-hidden />
          {choice.label}
          {/* In the corner it moves nothing when another one is chosen. */}
          {isChosen && <Check size={16} strokeWidth={2.5} aria-hidden className="absolute top-2 right-2" />}
        </button>
      );
    })}
  </fieldset>
);
