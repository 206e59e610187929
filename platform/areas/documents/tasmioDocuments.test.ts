/*
 * Runs the CV and letter routes through a signed-in client, from creation to reading back.
 * Together the tests fix what a save may change: the open parts are kept as sent, an outdated
 * version is refused, and the id and the type are out of the body's reach.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { createDocumentWithoutCv } from "@/documents/records/createDocument";

test("a CV is stored as it came, unknown keys included, and replaced whole", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  const content = { custom_1: "Permis B" };
  // The id in the body isn't part of the input schema, so it is dropped and the store gives its
  // own.
  const { id } = await hanta.call("POST /tasmio/enregistrement_cv", { id: 1, content, render: {}, layout: {} });
  expect(id).not.toBe(1);
  expect((await hanta.call(`GET /api/tasmio/mon_cv/${id}`)).content.custom_1).toBe("Permis B");

  const changed = { modelCv: "rubis", content: { nom: "Rabe" }, render: { inconnu: 1 }, layout: {} };
  await hanta.call(`PUT /api/tasmio/modification_cv/${id}`, changed);
  // An array isn't a plain object, so this save is refused as a whole. The read below shows that
  // the CV still holds the previous save, without the custom_1 it was created with.
  expect(await hanta.call(`PUT /api/tasmio/modification_cv/${id}`, { ...changed, content: [] })).toMatch(/^400/);
  const { modelCv, content: stored, render, layout } = await hanta.call(`GET /api/tasmio/mon_cv/${id}`);
  expect({ modelCv, content: stored, render, layout }).toEqual(changed);
});

test("a save that names another version than the stored one is refused", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  const cv = { content: {}, render: {}, layout: {} };
  const letter = createDocumentWithoutCv("lettre", "moderne", "Ma lettre");
  const { id, dateModification: cvVersion } = await hanta.call("POST /tasmio/enregistrement_cv", cv);
  const { documentId, dateModification: letterVersion } = await hanta.call("POST /tasmio/documents", letter);
  // CVs and letters share the version check, so both go through the same two saves.
  for (const [path, body, version] of [
    [`PUT /api/tasmio/modification_cv/${id}`, cv, cvVersion],
    [`PUT /api/tasmio/documents/${documentId}`, letter, letterVersion],
  ]) {
    // The refused save leaves the stored version as it was, which is why the next one, naming the
    // version received at creation, still passes.
    expect(await hanta.call(path, body, { "x-brevantil-version": "2020-01-01T00:00:00.000Z" })).toMatch(/^409/);
    expect(await hanta.call(path, body, { "x-brevantil-version": version })).toMatchObject(body);
  }
});

test("a letter is saved while its title is empty, and never changes its type", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  const letter = createDocumentWithoutCv("demande", "moderne", "Ma demande");
  const { documentId } = await hanta.call("POST /tasmio/documents", letter);
  // The changed type is ignored rather than refused: the letter read back is still a demande, now
  // with an empty title.
  await hanta.call(`PUT /api/tasmio/documents/${documentId}`, { ...letter, type: "lettre", titre: "" });
  expect(await hanta.call(`GET /tasmio/documents/${documentId}`)).toMatchObject({ ...letter, titre: "" });
});
