import { Info } from "lucide-react";
import { InfosIcon } from "../buttons/InfosIcon";

/** The info icon beside a field's label, for the pointer: the keyboard gets its text with the field. */
export const FieldInfoMark = ({ info }: { info: string }) => (
  <InfosIcon labelIcon={info} placement="top" tooltipMultiLine>
    <button
      type="button"
      tabIndex={-1}
      aria-hidden
      className="relative grid size-5 place-items-center rounded-full text-muted after:absolute after:-inset-2.5"
    >
      <Info size={13} strokeWidth={1.75} aria-hidden />
    </button>
  </InfosIcon>
);
