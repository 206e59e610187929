import { InputError } from "@/core/records/inputSchema";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

/** Puts what a check refuses under the name of the field that it is about. */
export const checkField = (field: string, check: () => void) => {
  try {
    check();
  } catch (error) {
    throw new InputError({ [field]: [getErrorMessage(error, "Cette valeur est invalide.")] });
  }
};
