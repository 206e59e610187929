/**
 * Renders a labelled group of toggle buttons that holds no state: `value` decides which one is
 * pressed, and a click, even on the pressed one, passes its id to `onChange`. `Id` ties all three
 * to the same set of ids.
 */
type ChoiceButtonsProps<Id extends string> = {
  label: string;
  choices: readonly { id: Id; name: string }[];
  value: Id;
  onChange: (id: Id) => void;
};

/** A row of buttons, of which one is pressed. */
export const ChoiceButtons = <Id extends string>({ label, choices, value, onChange }: ChoiceButtonsProps<Id>) => (
  <fieldset aria-label={label} className="flex min-w-0 flex-wrap gap-0.5">
    {choices.map(({ id, name }) => (
      <button
        key={id}
        type="button"
        aria-pressed={id === value}
        onClick={() => onChange(id)}
        className="btn-discret px-2 text-muted text-sm aria-pressed:bg-accent-soft aria-pressed:text-accent"
      >
        {name}
      </button>
    ))}
  </fieldset>
);
