/*
 * Lists and creates the custom fields of assets. A posted body is checked for its shape by the
 * schema, then by addCustomField against the records already stored. The demo data enters through
 * addCustomField too, so both sources obey the same rules. What the routes answer passes through
 * toCustomField.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import {
  type AssetCustomField,
  type AssetCustomFieldInput,
  assetCustomFieldSchema,
} from "@/modules/assets/records/customField";
import { assetCategories, assetCustomFields, assetTypes } from "../collections";
import { mayCreate, mayRead } from "../scopes";

const path = "/api/assets/custom-fields";

export const customFieldRoutes: Area = ({ get, post }) => {
  get(path, mayRead, ({ own }) =>
    own(assetCustomFields)
      .all()
      .sort((one, other) => one.ordreAffichage - other.ordreAffichage)
      .map((field) => toCustomField(own, field)),
  );

  post(path, mayCreate, ({ own, body }) =>
    toCustomField(own, addCustomField(own, parseInput(assetCustomFieldSchema, body))),
  );
};

/**
 * The checks run in order and the first that fails is thrown, so nothing is stored unless all of
 * them pass.
 */
export const addCustomField = (own: Own, input: AssetCustomFieldInput) => {
  const { cle, typeId, categoryId } = input;
  // Here \w means unaccented letters, digits and the underscore: numero_chassis passes, while
  // "puissance kW", "clé" and "2roues" fail.
  if (!/^[a-z][\w-]*$/i.test(cle))
    throw invalidField("cle", "Commencez par une lettre, sans espace ni accent : par exemple numero_chassis.");
  // Keys that differ only in case count as the same: Echeance_Assurance is refused beside
  // echeance_assurance.
  if (own(assetCustomFields).find((field) => field.cle.toLowerCase() === cle.toLowerCase()))
    throw invalidField("cle", "Un autre champ porte déjà cette clé.");
  if (typeId !== null && !own(assetTypes).get(typeId)) throw invalidField("typeId", "Ce type n’existe pas.");
  if (categoryId !== null && !own(assetCategories).get(categoryId))
    throw invalidField("categoryId", "Cette catégorie n’existe pas.");
  return own(assetCustomFields).add(input);
};

/**
 * Drops espaceId from the answer. The names are looked up at each reading, so a renamed type shows
 * at once; a field without a type or category gets null.
 */
const toCustomField = (own: Own, { espaceId, ...field }: ReturnType<typeof addCustomField>): AssetCustomField => ({
  ...field,
  typeName: own(assetTypes).get(field.typeId)?.name ?? null,
  categoryName: own(assetCategories).get(field.categoryId)?.name ?? null,
});
