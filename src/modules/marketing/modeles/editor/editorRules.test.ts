import { expect, test } from "vitest";
import { addKeyToSubject, normalizeVariables, toMergeTags } from "./editorVariables";
import { parseProjectId } from "./emailWidget";

test("a variable written in two ways is offered once", () => {
  expect(toMergeTags(normalizeVariables(["  {{  user.nom }} ", "user.nom"]))).toEqual({
    user_nom: { name: "user.nom", value: "{{user.nom}}", sample: "{{user.nom}}" },
  });
  expect(normalizeVariables(["{{a}}", "b", "a"]).map(({ key }) => key)).toEqual(["{{a}}", "{{b}}"]);
  expect(() => normalizeVariables(["{{ }}"])).toThrow("email_editor_variable_name_required");
});

test.each([
  [" Objet de votre email ", "{{a}}"],
  ["  ", "{{a}}"],
  ["Pour {{a}} !", "Pour {{a}} !"],
  ["Bonjour", "Bonjour {{a}}"],
  ["Bonjour ", "Bonjour {{a}}"],
])("a key added to the subject %j gives %j", (subject, expected) => {
  expect(addKeyToSubject(subject, "{{a}}")).toBe(expected);
});

test("the project id is absent or a positive integer", () => {
  expect([undefined, "12"].map(parseProjectId)).toEqual([undefined, 12]);
  for (const setting of ["0", "-4", "2.5", "abc"])
    expect(() => parseProjectId(setting)).toThrow("email_unlayer_project_id_invalid");
});
