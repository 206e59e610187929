import { Trash2 } from "lucide-react";
import { type PropsWithChildren, useState } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";

/** Keys for entries that have no id until they are saved: each stays with its entry when an earlier one is removed. */
export const useEntryKeys = () => {
  const [keys] = useState<string[]>([]);
  return {
    keyOf: (index: number) => {
      keys[index] ??= crypto.randomUUID();
      return keys[index];
    },
    remove: (index: number) => void keys.splice(index, 1),
  };
};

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
