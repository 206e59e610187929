import type { CvCustomField } from "@/documents/records/cv";
import { parseRecordList } from "@/documents/records/sectionContent";
import { type CvStepData, textOf } from "./cvStepData";

// A custom field is stored twice: as an entry of `champsPersonnalises`, and as two flat keys, its id and `<id>_label`.
// The printed CV prefers the entry and falls back on the flat keys, so every change writes both.

const labelKey = (id: string) => `${id}_label`;

export const unnamedFieldLabel = "Champ personnalisé";

export const readCustomFields = (data: CvStepData): CvCustomField[] =>
  parseRecordList(data.champsPersonnalises).map((entry) => {
    const id = textOf(entry.id);
    const label = textOf(entry.label) || textOf(data[labelKey(id)] ?? entry.label ?? unnamedFieldLabel);
    // A label that is being retyped stays empty in the form, whatever is printed in its place.
    const isEmptied = label === unnamedFieldLabel && data[labelKey(id)] === "";
    return { ...entry, id, label: isEmptied ? "" : label, value: textOf(entry.value) || textOf(data[id]) };
  });

export const flatKeysOf = (fields: CvCustomField[]): CvStepData =>
  Object.fromEntries(
    fields.flatMap(({ id, label, value }) => [
      [id, value],
      [labelKey(id), label],
    ]),
  );

const withCustomFields = (data: CvStepData, fields: CvCustomField[]): CvStepData => ({
  ...data,
  ...flatKeysOf(fields),
  champsPersonnalises: fields,
});

export const addCustomField = (data: CvStepData, id: string) =>
  withCustomFields(data, [...readCustomFields(data), { id, label: "Nouveau champ", value: "" }]);

export const changeCustomField = (data: CvStepData, id: string, change: Partial<CvCustomField>) =>
  withCustomFields(
    data,
    readCustomFields(data).map((field) => (field.id === id ? { ...field, ...change } : field)),
  );

export const removeCustomField = (data: CvStepData, id: string) =>
  withCustomFields(
    { ...data, [id]: "", [labelKey(id)]: "" },
    readCustomFields(data).filter((field) => field.id !== id),
  );
