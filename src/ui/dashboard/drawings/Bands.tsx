type BandsProps = { count: number; horizontal: boolean; active: number | null; onEnter: (index: number) => void };

/** The part of a chart that belongs to each category, side by side or, in a horizontal one, below each other. */
export const Bands = ({ count, horizontal, active, onEnter }: BandsProps) => (
  <div className={`absolute inset-0 flex ${horizontal ? "flex-col" : ""}`}>
    {Array.from({ length: count }, (_, index) => (
      <div
        key={index}
        className={`flex-1 ${index === active ? "bg-accent-soft" : ""}`}
        onPointerEnter={() => onEnter(index)}
      />
    ))}
  </div>
);
