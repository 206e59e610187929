import { Trash2 } from "lucide-react";
import type { PropsWithChildren } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";

type EntryPanelProps = PropsWithChildren<{ label: string; removeLabel: string; onRemove: () => void }>;

/** The fields of one variant or one supplier. */
export const EntryPanel = ({ label, removeLabel, onRemove, children }: EntryPanelProps) => (
  <fieldset aria-label={label} className="card grid w-full min-w-0 gap-3 sm:grid-cols-2">
    {children}
    <div className="col-span-full flex justify-end">
      <BoutonIcon icon={Trash2} danger onClick={onRemove}>
        {removeLabel}
      </BoutonIcon>
    </div>
  </fieldset>
);
