/*
 * Checks the definition of an extra field that assets can carry, and supplies the values a new
 * definition starts from. The record adds its id and the names of the linked type and category.
 */
import * as v from "valibot";
import { optionField, recordId, requiredText } from "@/core/records/inputs";
import { orderField } from "./fields";
import { assetCustomFieldTypeWords } from "./words";

/**
 * `typeId` and `categoryId` may be null but not left out. The values inside `options` and
 * `validation` are unknown, so code that reads them must narrow them first.
 */
export const assetCustomFieldSchema = v.object({
  nom: requiredText(120),
  cle: requiredText(60),
  champType: optionField(assetCustomFieldTypeWords),
  typeId: v.nullable(recordId()),
  categoryId: v.nullable(recordId()),
  obligatoire: v.boolean(),
  visibleListe: v.boolean(),
  ordreAffichage: orderField,
  options: v.record(v.string(), v.unknown()),
  validation: v.record(v.string(), v.unknown()),
  actif: v.boolean(),
});
export type AssetCustomFieldInput = v.InferOutput<typeof assetCustomFieldSchema>;

export type AssetCustomField = AssetCustomFieldInput & {
  id: number;
  typeName: string | null;
  categoryName: string | null;
};

export const assetCustomFieldDefaults: AssetCustomFieldInput = {
  nom: "",
  cle: "",
  champType: "texte",
  typeId: null,
  categoryId: null,
  obligatoire: false,
  visibleListe: false,
  ordreAffichage: 100,
  options: {},
  validation: {},
  actif: true,
};
