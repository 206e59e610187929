/*
 * Tests the merging of values directly, and the saving, copying and deleting of templates through
 * the routes of a started test platform.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { mergeEmail } from "./mergeEmail";

test("a merge value is escaped, is never read as a key, and no other field can be reached", () => {
  const user = { nom: "{{user.email}}", email: "h@exemple.test", passwordHash: "secret" };
  // As a replacement string, $& would insert the matched key; mergeEmail passes a function, so it
  // stays as typed.
  const contact = {
    email: "a@exemple.test",
    firstName: '<b a="$&">\r\nBcc: x',
    lastName: null,
    societe: "",
    telephone: "",
  };
  // The name constructor would be found on a plain object, but a Map gives nothing for it.
  const content = {
    subject: "Pour {{ contact.firstName }}",
    html: "{{contact.firstName}}|{{user.nom}}|{{user.passwordHash}}{{constructor}}{{contact.lastName}}",
  };
  // The line break becomes one space in the subject but stays in the html, where alone the value
  // is escaped.
  expect(mergeEmail(content, { user, espace: { nom: "Épicerie" }, contact })).toEqual({
    subject: 'Pour <b a="$&"> Bcc: x',
    html: "&lt;b a&#61;&quot;$&amp;&quot;&gt;\r\nBcc: x|{{user.email}}|",
  });
});

test("a company is greeted by its name", () => {
  const contact = { email: "a@exemple.test", firstName: "", lastName: "", societe: "Thé Soa", telephone: "" };
  const values = { user: { nom: "", email: "" }, espace: { nom: "" }, contact };
  expect(mergeEmail({ subject: "Bonjour {{contact.firstName}}", html: "" }, values).subject).toBe("Bonjour Thé Soa");
});

test("a save raises the version, and a copy is a draft that outlives its original", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta");
  const path = "/api/marketing/templates";
  const input = {
    ...{ name: "Soldes", subject: "Soldes", categoryId: 1, status: "published" },
    ...{ designJson: {}, html: "<p>Oui</p>", variables: [], changeNote: "" },
  };
  // The refused save must not count: the next one gives version 2.
  expect(await hanta.call(`PATCH ${path}/5`, { ...input, categoryId: 99 })).toBe("400 invalidPayload");
  expect(await hanta.call(`PATCH ${path}/5`, input)).toMatchObject({ version: 2, categoryName: "Promotions" });
  await hanta.call(`POST ${path}/5/duplicate`);
  await hanta.call(`DELETE ${path}/5`);
  // The copy starts at version 1 though its original had reached 2. An array must match in length
  // too, so this also shows that the original is gone.
  expect(await hanta.call(`GET ${path}?search=soldes`)).toMatchObject([
    { name: "Soldes (copie)", status: "draft", version: 1, html: "<p>Oui</p>" },
  ]);
});
