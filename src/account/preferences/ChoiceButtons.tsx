import { Check, type LucideIcon } from "lucide-react";

type ChoiceButtonsProps<Choice extends { value: string }> = {
  label: string;
  choices: readonly Choice[];
  /** The value of the choice in force. */
  value: Choice["value"];
  onChoose: (choice: Choice) => void;
};

/** A few choices beside each other, the one in force marked. */
export const ChoiceButtons = <Choice extends { value: string; label: string; icon?: LucideIcon }>({
  label,
  choices,
  value,
  onChoose,
}: ChoiceButtonsProps<Choice>) => (
  // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields, and these are buttons
  <div role="group" aria-label={label} className="flex flex-wrap gap-2">
    {choices.map((choice) => {
      const { icon: Icon } = choice;
      const isChosen = choice.value === value;
      return (
        <button
          key={choice.value}
          type="button"
          aria-pressed={isChosen}
          onClick={() => onChoose(choice)}
          className={isChosen ? "btn-compl-5" : "btn-blanc"}
        >
          {Icon && <Icon size={20} strokeWidth={1.75} aria-hidden />}
          {choice.label}
          {isChosen && <Check size={18} strokeWidth={1.75} aria-hidden />}
        </button>
      );
    })}
  </div>
);
