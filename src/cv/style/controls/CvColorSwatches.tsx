/**
 * Offers a grid of preset colours and, if allowed, the browser's colour input, both reporting
 * through `onSelect`. The parent holds the selection. Presets are compared without regard to case,
 * so "#1D4ED8" is marked for "#1d4ed8", the lower-case form a colour input returns. Each colour is
 * also its button's key, so the list must not repeat one.
 */
type CvColorSwatchesProps = {
  colors: readonly string[];
  selected: string;
  onSelect: (color: string) => void;
  allowCustom?: boolean;
};

export const CvColorSwatches = ({ colors, selected, onSelect, allowCustom = false }: CvColorSwatchesProps) => (
  <div className="grid grid-cols-[repeat(auto-fill,minmax(2.25rem,1fr))] gap-2 *:aspect-square *:size-full *:rounded-control *:border *:border-field-line">
    {colors.map((color) => (
      <button
        key={color}
        type="button"
        title={`Utiliser la couleur ${color}`}
        aria-label={`Utiliser la couleur ${color}`}
        aria-pressed={color.toLowerCase() === selected.toLowerCase()}
        onClick={() => onSelect(color)}
        style={{ backgroundColor: color }}
        className="ring-accent ring-offset-surface focus-visible:outline-offset-4 aria-pressed:ring-2 aria-pressed:ring-offset-2"
      />
    ))}
    {allowCustom && (
      <input
        type="color"
        title="Couleur personnalisée"
        aria-label="Couleur personnalisée"
        value={selected}
        onChange={({ target }) => onSelect(target.value)}
        className="cursor-pointer border-dashed p-1"
      />
    )}
  </div>
);
