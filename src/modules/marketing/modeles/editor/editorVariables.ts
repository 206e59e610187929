import { defaultSubject } from "../../records/template";
import type { MergeTags } from "./emailWidget";

export type EmailEditorVariable = { key: string; label: string; description: string; example: string | null };

const nameOf = (key: string) =>
  key
    .trim()
    .replace(/^\{\{|\}\}$/g, "")
    .trim();

const toVariable = (item: string | EmailEditorVariable): EmailEditorVariable => {
  const name = nameOf(typeof item === "string" ? item : item.key);
  if (!name) throw new Error("email_editor_variable_name_required");
  const key = `{{${name}}}`;
  if (typeof item === "string")
    return {
      key,
      label: name,
      description: "Variable injectée par le service qui utilise cet éditeur.",
      example: null,
    };
  if (!item.label.trim()) throw new Error("email_editor_variable_label_required");
  if (!item.description.trim()) throw new Error("email_editor_variable_description_required");
  return { ...item, key };
};

/** The first variable of each key, with the key written `{{name}}`. */
export const normalizeVariables = (items: readonly (string | EmailEditorVariable)[]) =>
  items.map(toVariable).filter(({ key }, index, all) => all.findIndex((other) => other.key === key) === index);

export const toMergeTags = (variables: readonly EmailEditorVariable[]): MergeTags =>
  Object.fromEntries(
    variables.map(({ key, label, example }) => [
      nameOf(key).replace(/\W/g, "_"),
      { name: label, value: key, sample: example ?? key },
    ]),
  );

export const addKeyToSubject = (subject: string, key: string) => {
  if (["", defaultSubject].includes(subject.trim())) return key;
  if (subject.includes(key)) return subject;
  return subject.endsWith(" ") ? subject + key : `${subject} ${key}`;
};
