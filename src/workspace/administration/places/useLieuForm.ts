/*
 * Keeps the state behind the place dialog in three parts: the fields, the typed coordinates text
 * and the confirmation flag. Picking a position or an address updates the fields and withdraws the
 * confirmation, and read hands all three to readLieuForm, which returns the parsed input or
 * throws.
 */
import { useState } from "react";
import type { Lieu, LieuInput } from "@/core/records/lieu";
import { type Coordinates, formatCoordinates } from "@/ui/location/coordinates";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { emptyLieuForm, lieuFormOf, withSuggestion } from "./lieuForm";
import { readLieuForm } from "./readLieuForm";

const positionOf = ({ latitude, longitude }: LieuInput): Coordinates | null =>
  latitude === null || longitude === null ? null : { latitude, longitude };

/** What the dialog holds of a place. A position that the person has not seen yet waits for their confirmation. */
export const useLieuForm = (lieu: Lieu | null) => {
  const [form, setForm] = useState(() => (lieu ? lieuFormOf(lieu) : emptyLieuForm));
  // Built from the form state above, so it must come after it.
  const [coordinatesText, setCoordinatesText] = useState(() => formatCoordinates(positionOf(form)));
  const [isPositionConfirmed, setPositionConfirmed] = useState(lieu !== null);

  const change = (changes: Partial<LieuInput>) => setForm((current) => ({ ...current, ...changes }));
  return {
    form,
    change,
    position: { value: positionOf(form), inputValue: coordinatesText, confirmed: isPositionConfirmed },
    typeCoordinates: setCoordinatesText,
    // Clears both numbers together on null, since positionOf treats a single missing one as no
    // position at all.
    changePosition: (position: Coordinates | null) => {
      change(position ?? { latitude: null, longitude: null });
      setPositionConfirmed(false);
    },
    confirmPosition: () => setPositionConfirmed(true),
    // Fields, text and flag change together, so the text shown matches the suggested position.
    chooseAddress: (place: LocationSuggestion) => {
      setForm((current) => withSuggestion(current, place));
      setCoordinatesText(formatCoordinates(place));
      setPositionConfirmed(false);
    },
    read: () => readLieuForm(form, { coordinatesText, isPositionConfirmed }),
  };
};
