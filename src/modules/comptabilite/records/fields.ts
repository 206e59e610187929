import * as v from "valibot";
import { amountUpTo } from "@/core/records/inputs";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Words } from "@/core/values/words";

// Fields that the accounting records share.

/** Of a record that is only switched on or off. */
export const activeWords = { true: ["Actif", "good"], false: "Inactif" } satisfies Words<"true" | "false">;

/** Not typed as `JsonObject`: a form can’t list the paths of a recursive type. */
export const metadataField = v.custom<Record<string, unknown>>(
  isPlainObject,
  "Les métadonnées doivent être un objet JSON.",
);

/** Beyond it, a number no longer holds the cents. */
export const largestAmount = 1e13;

export const amountField = amountUpTo(largestAmount, 4);
