/**
 * Renders a labelled range input and shows its value as text, the same text that assistive
 * technology gets through aria-valuetext. The caller holds the value: a move only reports a number
 * through onChange. The step is 1 unless the props bring their own.
 */
type EditionSliderProps = {
  label: string;
  min: number;
  max: number;
  step?: number;
  value: number;
  valueText: string;
  onChange: (value: number) => void;
};

export const EditionSlider = ({ label, valueText, onChange, ...range }: EditionSliderProps) => (
  <label className="flex flex-col">
    <span className="flex justify-between gap-4 text-sm">
      <span className="text-muted">{label}</span>
      {/* The slider tells it as its value. */}
      <span aria-hidden className="tabular-nums">
        {valueText}
      </span>
    </span>
    <input
      type="range"
      step={1}
      aria-valuetext={valueText}
      {...range}
      onChange={({ target }) => onChange(target.valueAsNumber)}
      className="h-8 w-full accent-accent pointer-coarse:h-11"
    />
  </label>
);
