import { Info } from "lucide-react";
import { InfosIcon } from "../buttons/InfosIcon";

/** The info icon beside a field's label, with its tooltip. */
export const FieldInfoMark = ({ info }: { info: string }) => (
  <InfosIcon labelIcon={info} placement="top" tooltipMultiLine>
    <button
      type="button"
      aria-label="Informations"
      className="relative grid size-5 place-items-center rounded-full text-muted after:absolute after:-inset-2.5"
    >
      <Info size={13} strokeWidth={1.75} aria-hidden />
    </button>
  </InfosIcon>
);
