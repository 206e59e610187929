import { Filter, Layers, type LucideIcon, X } from "lucide-react";

type ChipProps = { label: string; onRemove: () => void };

const Chip = ({ icon: Icon, label, onRemove }: ChipProps & { icon: LucideIcon }) => (
  <span className="my-0.5 flex min-h-7 min-w-0 max-w-full items-center gap-1 rounded-control bg-accent-soft pl-2 text-sm">
    <Icon size={11} strokeWidth={1.75} className="shrink-0 text-accent" aria-hidden />
    <span className="max-w-45 truncate">{label}</span>
    <button
      type="button"
      aria-label={`Retirer : ${label}`}
      className="grid size-7 shrink-0 place-items-center rounded-control text-muted hover:text-ink pointer-coarse:size-9"
      onClick={onRemove}
    >
      <X size={14} strokeWidth={1.75} aria-hidden />
    </button>
  </span>
);

export const SmartInputFilterChip = (chip: ChipProps) => <Chip icon={Filter} {...chip} />;
export const SmartInputGroupChip = (chip: ChipProps) => <Chip icon={Layers} {...chip} />;
