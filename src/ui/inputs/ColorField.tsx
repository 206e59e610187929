type ColorFieldProps = { label: string; value: string; disabled?: boolean; onChange: (color: string) => void };

export const ColorField = ({ label, value, disabled, onChange }: ColorFieldProps) => (
  <label className="flex min-h-10 items-center justify-between gap-3 has-disabled:opacity-55">
    {label}
    <input
      type="color"
      value={value}
      disabled={disabled}
      onChange={({ target }) => onChange(target.value)}
      className="h-9 w-14 rounded-control border border-line bg-surface p-1"
    />
  </label>
);
