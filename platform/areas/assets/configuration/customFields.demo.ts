/*
 * Gives the demo’s grocery two custom fields, one tied to a type and one to a category. Both are
 * looked up by code, so types and categories must be in the store first: a code that isn’t found
 * leaves the field tied to nothing instead of failing.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { type AssetCustomFieldInput, assetCustomFieldDefaults } from "@/modules/assets/records/customField";
import { assetCategories, assetTypes } from "../collections";
import { addCustomField } from "./customFieldRoutes";

export const customFieldsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const fields: Partial<AssetCustomFieldInput>[] = [
    {
      nom: "Température de consigne",
      cle: "temperature_consigne",
      champType: "nombre",
      typeId: own(assetTypes).find({ code: "FROID" })?.id ?? null,
      visibleListe: true,
    },
    {
      nom: "Échéance de l’assurance",
      cle: "echeance_assurance",
      champType: "date",
      categoryId: own(assetCategories).find({ code: "LIVRAISON" })?.id ?? null,
      obligatoire: true,
    },
  ];
  // The defaults come first, so that what a field states replaces them.
  for (const field of fields) addCustomField(own, { ...assetCustomFieldDefaults, ...field });
};
