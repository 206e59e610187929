/*
 * Keeps the definitions of a workspace's custom fields and checks the values that contacts give
 * them. Definitions are a collection of their own, while the values sit in the contact's profile
 * as one object. Nothing but the key links the two, hence the rules on keys when a field is added.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import * as v from "valibot";
import { calendarDate, parseInput } from "@/core/records/inputs";
import {
  type CrmCustomFieldDefinition,
  type CrmCustomFieldInput,
  crmCustomFieldInputSchema,
  crmCustomFieldValuesSchema,
  mostCustomFields,
} from "@/modules/crm/records/customField";
import { nextRevision } from "../revisions";
import { mayChange, mayConfigure, mayRead } from "../scopes";
import { changeProfile, requireContact } from "./contactRecords";

const definitions = collection<CrmCustomFieldDefinition & { espaceId: number }>()("crmCustomFields", "id");

const valuesInputSchema = v.object({ values: crmCustomFieldValuesSchema });

export const customFieldRoutes: Area = ({ get, post, patch }) => {
  get("/api/crm/custom-fields", mayRead, ({ own }): CrmCustomFieldDefinition[] =>
    own(definitions)
      .all()
      .map(({ espaceId, ...definition }) => definition),
  );

  post("/api/crm/custom-fields", mayConfigure, ({ own, body }) =>
    addCustomField(own, parseInput(crmCustomFieldInputSchema, body)),
  );

  patch("/api/crm/partners/:id/custom-fields", mayChange, ({ own, params, body }) => {
    const before = requireContact(own, params.id);
    const { values } = parseInput(valuesInputSchema, body);
    // The loop follows the definitions, not the values sent. A field left out or null passes, and
    // a key without a definition is stored unchecked.
    for (const definition of own(definitions).all()) {
      const { key, label } = definition;
      if (!v.is(v.nullish(valueSchemaOf(definition)), values[key]))
        throw invalidField(`values.${key}`, `Cette valeur ne convient pas au champ « ${label} ».`);
    }
    // The object sent replaces the former one whole, so a caller has to send back the values it
    // wants to keep.
    changeProfile(own, before.id, { customFields: values, revision: nextRevision(before, body) });
    return { saved: true };
  });
};

export const addCustomField = (own: Own, input: CrmCustomFieldInput) => {
  if (own(definitions).all().length >= mostCustomFields) throw new Refusal(409, "invalidState", "50 champs au maximum");
  // The keys become those of a plain object, where these two can’t hold a value.
  if (["constructor", "prototype"].includes(input.key)) throw invalidField("key", "Cette clé est réservée.");
  // Two fields with one key would share a single value on each contact.
  if (own(definitions).find({ key: input.key })) throw invalidField("key", "Un autre champ porte déjà cette clé.");
  // Choices given twice are kept once, and those sent for another kind are dropped, so only a
  // select ever has options.
  const options = input.kind === "select" ? [...new Set(input.options)] : [];
  if (input.kind === "select" && options.length === 0) throw invalidField("options", "Indiquez au moins un choix.");
  return own(definitions).add({ ...input, options });
};

/**
 * The schemas of all kinds are built and one is picked by its kind. For a field that isn't a
 * select, the picklist is made from an empty list and then ignored.
 */
const valueSchemaOf = ({ kind, options }: CrmCustomFieldDefinition): v.GenericSchema =>
  ({ text: v.string(), number: v.number(), boolean: v.boolean(), date: calendarDate, select: v.picklist(options) })[
    kind
  ];
