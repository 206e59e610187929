import { InputError } from "@/core/records/inputSchema";
import { type LieuInput, lieuInputSchema } from "@/core/records/lieu";
import { textOrNull } from "./lieuForm";

/** The position as the form has it: what was typed, and whether the person has looked at it. */
type TypedPosition = { coordinatesText: string; isPositionConfirmed: boolean };

/** What the form sends, or the refusal that tells what to mend. */
export const readLieuForm = (form: LieuInput, { coordinatesText, isPositionConfirmed }: TypedPosition) => {
  const hasPosition = form.latitude !== null && form.longitude !== null;
  if (coordinatesText.trim() && !hasPosition)
    throw new Error("Saisissez des coordonnées valides ou un lien Google Maps exploitable.");
  if (hasPosition && !isPositionConfirmed) throw new Error("Confirmez les coordonnées du lieu avant de l’enregistrer.");
  try {
    return lieuInputSchema.parse({
      ...form,
      code: textOrNull(form.code),
      telephone: textOrNull(form.telephone),
      responsableNom: textOrNull(form.responsableNom),
      description: form.description || null,
    });
  } catch (error) {
    if (error instanceof InputError) {
      error.message = "Vérifiez les informations du lieu avant de l’enregistrer.";
      if (!form.nom.trim()) error.fieldErrors.nom = ["Le nom est obligatoire."];
    }
    throw error;
  }
};
