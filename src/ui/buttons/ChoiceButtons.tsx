type ChoiceButtonsProps<Id> = {
  label: string;
  choices: readonly { id: Id; name: string }[];
  value: Id;
  onChange: (id: Id) => void;
  /** The row scrolls instead of wrapping: for many choices above a list, on a phone. */
  inOneRow?: boolean;
};

/** A row of buttons, of which one is pressed. */
export const ChoiceButtons = <Id extends string | null>({
  label,
  choices,
  value,
  onChange,
  inOneRow = false,
}: ChoiceButtonsProps<Id>) => (
  <fieldset
    aria-label={label}
    className={`flex min-w-0 gap-0.5 ${inOneRow ? "overflow-x-auto [scrollbar-width:none] *:-outline-offset-2" : "flex-wrap"}`}
  >
    {choices.map(({ id, name }) => (
      <button
        key={id}
        type="button"
        aria-pressed={id === value}
        onClick={() => onChange(id)}
        className="btn-discret shrink-0 px-2 text-muted text-sm aria-pressed:bg-accent-soft aria-pressed:text-accent"
      >
        {name}
      </button>
    ))}
  </fieldset>
);
