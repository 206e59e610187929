import { Input } from "@/ui/inputs/Input";
import { GoogleMapsCoordinatesField } from "@/ui/location/GoogleMapsCoordinatesField";
import { LocationAddressField } from "@/ui/location/LocationAddressField";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { showToast } from "@/ui/toasts/showToast";
import type { EspaceCreationForm } from "./useEspaceCreation";

type MainPlaceFieldsProps = {
  form: EspaceCreationForm;
  onLocationChange: (location: LocationSuggestion | null) => void;
  onChange: (changes: Partial<EspaceCreationForm>) => void;
};

/** Where the workspace is: an address, the point that the person confirms, and the time zone that follows from it. */
export const MainPlaceFields = ({ form, onLocationChange, onChange }: MainPlaceFieldsProps) => {
  const { payload, location, coordinates, coordinateInput, isPositionConfirmed } = form;
  return (
    <>
      <LocationAddressField
        label="Adresse de l’établissement"
        labelInfo="Sélectionnez une adresse dans les suggestions, puis confirmez l’emplacement ci-dessous."
        required
        value={location}
        onChange={onLocationChange}
        onError={(message) => showToast("error", message)}
      />
      {location && (
        <div className="grid items-start gap-4 sm:grid-cols-[2fr_1fr]">
          <GoogleMapsCoordinatesField
            address={location.formattedAddress}
            label="Coordonnées du lieu principal"
            value={coordinates}
            inputValue={coordinateInput}
            confirmed={isPositionConfirmed}
            onInputValueChange={(text) => onChange({ coordinateInput: text })}
            onChange={(point) => onChange({ coordinates: point, isPositionConfirmed: false })}
            onConfirm={() => onChange({ isPositionConfirmed: true })}
          />
          <Input
            mode="label"
            label="Fuseau horaire"
            labelInfo="Déterminé automatiquement à partir de l’adresse sélectionnée."
            disabled
            value={payload.fuseauHoraire}
          />
        </div>
      )}
    </>
  );
};
