/*
 * Adds analytic axes and the values that belong to them. Each route parses the body, refuses a
 * duplicate, then stores the record as active and returns only its id. An axis must exist before a
 * value can be added to it.
 */
import type { Area } from "@platform/core/area";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { analyticDimensionInputSchema, analyticValueInputSchema } from "@/modules/comptabilite/records/analytics";
import { analyticDimensions, analyticValues } from "../books/collections";
import { mayConfigure, mayCreate } from "../scopes";

/**
 * Case is ignored, so "Projet" and "PROJET" count as the same text.
 */
const isSameText = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

export const analyticRoutes: Area = ({ post }) => {
  // An axis can be required of everybody’s entries: that is a setting.
  post("/api/comptabilite/analytics/dimensions", mayConfigure, ({ own, body }) => {
    const input = parseInput(analyticDimensionInputSchema, body);
    if (own(analyticDimensions).find(({ name }) => isSameText(name, input.name)))
      throw invalidField("name", "Un axe porte déjà ce nom.");
    return { dimensionId: own(analyticDimensions).add({ ...input, active: true }).dimensionId };
  });

  // Adding a value asks for mayCreate, where adding an axis asks for mayConfigure.
  post("/api/comptabilite/analytics/values", mayCreate, ({ own, body }) => {
    const input = parseInput(analyticValueInputSchema, body);
    if (!own(analyticDimensions).get(input.dimensionId))
      throw invalidField("dimensionId", "Choisissez un axe de votre espace.");
    // Codes are compared within one axis, so two axes may use the same code.
    const siblings = own(analyticValues).where({ dimensionId: input.dimensionId });
    if (siblings.some(({ code }) => isSameText(code, input.code)))
      throw invalidField("code", "Ce code existe déjà sur cet axe.");
    return { analyticValueId: own(analyticValues).add({ ...input, active: true }).analyticValueId };
  });
};
