/*
 * Lets somebody search for an address and hands the chosen suggestion to onChoose. The stored
 * address serves only as the first query. A cleared choice is ignored, so it doesn’t empty the
 * fields filled earlier.
 */
import { LocationAddressField } from "@/ui/location/LocationAddressField";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { showToast } from "@/ui/toasts/showToast";

type LieuAddressFieldProps = {
  adresse: string | null;
  onChoose: (place: LocationSuggestion) => void;
};

export const LieuAddressField = ({ adresse, onChoose }: LieuAddressFieldProps) => (
  <LocationAddressField
    label="Adresse"
    labelInfo="Saisissez une adresse et choisissez une suggestion pour compléter la ville et le pays."
    value={null}
    initialQuery={adresse ?? ""}
    onChange={(place) => place && onChoose(place)}
    onError={(message) => showToast("error", message)}
  />
);
