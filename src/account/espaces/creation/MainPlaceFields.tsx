/*
 * Renders the address field of the creation form and, once a location is chosen, a map field with
 * the place's time zone beside it. The form holds the shared state: location, coordinates,
 * coordinateInput and isPositionConfirmed. Choosing an address fills in the point and its text;
 * changing the address or the point withdraws the confirmation, which onConfirm gives. The
 * creation hook refuses to submit until that confirmation is there.
 */
import { Field, useFormValue } from "@/ui/form/Field";
import { Input } from "@/ui/inputs/Input";
import { formatCoordinates } from "@/ui/location/coordinates";
import { GoogleMapsCoordinatesField } from "@/ui/location/GoogleMapsCoordinatesField";
import { LocationAddressField } from "@/ui/location/LocationAddressField";
import { showToast } from "@/ui/toasts/showToast";
import type { CreationForm } from "./useEspaceCreation";

/** Where the workspace is: an address, the point that the person confirms, and the time zone that follows from it. */
export const MainPlaceFields = ({ form }: { form: CreationForm }) => {
  const location = useFormValue(form, "location");
  const coordinateInput = useFormValue(form, "coordinateInput");
  const isPositionConfirmed = useFormValue(form, "isPositionConfirmed");
  return (
    <>
      <Field form={form} name="location">
        {({ value, onChange }) => (
          <LocationAddressField
            label="Adresse de l’établissement"
            labelInfo="Sélectionnez une adresse dans les suggestions, puis confirmez l’emplacement ci-dessous."
            required
            value={value}
            onChange={(chosen) => {
              // With no address chosen, point takes that same empty value, so the old coordinates
              // go together with the old address.
              const point = chosen && { latitude: chosen.latitude, longitude: chosen.longitude };
              onChange(chosen);
              form.setValue("coordinates", point);
              form.setValue("coordinateInput", formatCoordinates(point));
              // An earlier confirmation was for another point; left standing, it would let create
              // send a position that the person has not looked at.
              form.setValue("isPositionConfirmed", false);
            }}
            onError={(message) => showToast("error", message)}
          />
        )}
      </Field>
      {location && (
        <div className="grid items-start gap-4 sm:grid-cols-[2fr_1fr]">
          <Field form={form} name="coordinates">
            {({ value, onChange }) => (
              <GoogleMapsCoordinatesField
                address={location.formattedAddress}
                label="Coordonnées du lieu principal"
                value={value}
                inputValue={coordinateInput}
                confirmed={isPositionConfirmed}
                onInputValueChange={(text) => form.setValue("coordinateInput", text)}
                onChange={(point) => {
                  onChange(point);
                  // Confirmation belongs to one exact point, so moving it from -18.9 to -18.91
                  // asks for it again.
                  form.setValue("isPositionConfirmed", false);
                }}
                onConfirm={() => form.setValue("isPositionConfirmed", true)}
              />
            )}
          </Field>
          <Input
            mode="label"
            label="Fuseau horaire"
            labelInfo="Déterminé automatiquement à partir de l’adresse sélectionnée."
            disabled
            value={location.timezone}
          />
        </div>
      )}
    </>
  );
};
