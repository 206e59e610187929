import { type FocusEvent, useState } from "react";
import { LocationAddressField } from "@/ui/location/LocationAddressField";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { showToast } from "@/ui/toasts/showToast";

type LieuAddressFieldProps = {
  adresse: string | null;
  onChoose: (place: LocationSuggestion) => void;
};

/** Only a suggestion changes the address. On leaving, the field shows again what will be saved. */
export const LieuAddressField = ({ adresse, onChoose }: LieuAddressFieldProps) => {
  const [visits, setVisits] = useState(0);
  const startAfreshOnLeave = {
    onBlur: ({ currentTarget, target, relatedTarget }: FocusEvent) => {
      // Somebody who looks something up in another window comes back to what they typed.
      const isWindowLeft = document.activeElement === target;
      if (!isWindowLeft && !currentTarget.contains(relatedTarget)) setVisits(visits + 1);
    },
  };
  return (
    <div {...startAfreshOnLeave}>
      <LocationAddressField
        key={visits}
        label="Adresse"
        labelInfo="Saisissez une adresse et choisissez une suggestion pour compléter la ville et le pays."
        value={null}
        initialQuery={adresse ?? ""}
        onChange={(place) => place && onChoose(place)}
        onError={(message) => showToast("error", message)}
      />
    </div>
  );
};
