import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { json, pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubLocalStorage } from "@tests/helpers/components/stubLocalStorage";
import { beforeEach, expect, test, vi } from "vitest";
import { setActiveEspaceId } from "@/core/api/activeEspace";
import { abortEspaceRequests } from "@/core/api/espaceClient";
import { listLocalCvDrafts } from "../drafts/localCvDrafts";
import { type CvEditorOptions, createCvEditor } from "./createCvEditor";

const storedCv = { id: 42, modelCv: "ats", content: { nom: "Rakoto", inconnu: 1 }, render: {}, layout: {} };

const open = async (options: Partial<CvEditorOptions> = {}) => {
  const { store, load, actions } = createCvEditor({ owner: null, id: null, localOnly: false, ...options });
  await load();
  return { state: store.get, ...actions };
};

beforeEach(() => {
  setActiveEspaceId(1);
  stubLocalStorage();
  vi.spyOn(console, "error").mockImplementation(() => {});
});

test("a new CV is created once and stays in its workspace, whatever happens during the request", async () => {
  const creation = heldAnswer(success(storedCv));
  const created = { ...storedCv, modelCv: "elegant", content: { nom: "R" } };
  const requests = stubPlatform(({ method }) => (method === "POST" ? creation.answer() : success(created)));
  const editor = await open({ model: "elegant" });
  editor.updateCvContent({ nom: "R" });
  const flush = editor.flushSave();
  editor.updateCvContent({ nom: "Rabe" });
  abortEspaceRequests();
  setActiveEspaceId(2);
  creation.release();

  expect(await flush).toBe(42);
  expect(requests.map((request) => `${pathOf(request)} in ${request.headers.get("x-espace-id")}`)).toEqual([
    "/api/tasmio/enregistrement_cv in 1",
    "/api/tasmio/mon_cv/42 in 1",
    "/api/tasmio/modification_cv/42 in 1",
  ]);
  const written = { id: 42, modelCv: "elegant", content: { nom: "Rabe" } };
  expect(await requests[2]?.json()).toMatchObject(written);
  expect(editor.state().cv).toMatchObject(written);
});

test("a picture chosen before the first save is uploaded, and its path takes its place", async () => {
  const [photo, path] = ["data:image/png;base64,aW1hZ2U=", "tasmio/portrait.png"];
  let stored: object = storedCv;
  stubPlatform(async (request) => {
    if (request.url === photo) return new Response("image");
    if (pathOf(request) === "/api/tasmio/upload_photo") return json(200, { success: true, photo: path });
    if (request.method !== "GET") stored = { ...(await request.json()), id: 42 };
    return success(stored);
  });
  const expectUpload = async (editor: Awaited<ReturnType<typeof open>>) => {
    await expect.poll(() => editor.state().cv?.content.photo).toBe(path);
    await editor.flushSave();
    expect(stored).toMatchObject({ content: { photo: path } });
  };
  const editor = await open();
  editor.updateCvContent({ photo });
  await editor.flushSave();
  await expectUpload(editor);

  // A visitor's CV that was moved into the workspace.
  stored = { ...storedCv, content: { photo } };
  await expectUpload(await open({ id: "42" }));
});

test("a CV that could not be loaded is never overwritten, and loads on a retry", async () => {
  const answers = [refusal(500, "internalError", "Panne."), success(storedCv)];
  stubPlatform(() => answers.shift() ?? success(null));
  const editor = await open({ id: "42" });
  expect(editor.state()).toMatchObject({ cv: null, loading: false, error: "Panne." });
  expect(() => editor.updateCvContent({ nom: "R" })).toThrow("Le CV courant est requis pour l’autosauvegarde.");

  await editor.reload();
  expect(editor.state()).toMatchObject({ cv: { content: storedCv.content }, error: null });
});

test("a visitor's CV has its id from the first key on, so that Back and then Forward find it", async () => {
  const editor = await open({ localOnly: true });
  editor.updateCvContent({ nom: "R" });
  expect(editor.state().cvId).toBe(listLocalCvDrafts()[0]?.id);
});

test("on a full device the text stays, and the next save stores it in one draft", async () => {
  stubLocalStorage().setItem.mockImplementationOnce(() => {
    throw new DOMException("Quota", "QuotaExceededError");
  });
  const editor = await open({ localOnly: true });
  editor.updateCvContent({ nom: "Rabe" });
  await expect(editor.flushSave()).rejects.toThrow("le stockage de cet appareil est plein");

  const id = await editor.flushSave();
  editor.updateCvContent({ prenom: "Soa" });
  await editor.flushSave();
  expect(listLocalCvDrafts()).toHaveLength(1);
  expect((await open({ id: String(id) })).state().cv).toMatchObject({ id, content: { nom: "Rabe", prenom: "Soa" } });
});

test("the preview's CV ignores each key, and follows styles and a flush; nothing is saved for a mere preview", async () => {
  const requests = stubPlatform(() => success(storedCv));
  const editor = await open({ id: "42", previewOnly: true });
  editor.updateCvContent({ nom: "Rabe" });
  expect(editor.state().settledCv?.content.nom).toBe("Rakoto");
  await editor.flushSave();
  expect(editor.state().settledCv?.content.nom).toBe("Rabe");

  editor.updateCv((cv) => ({ ...cv, modelCv: "rubis" }));
  editor.updateCv((cv) => ({ ...cv, render: { ...cv.render, couleurCv: "#111111" } }));
  expect(editor.state().settledCv).toMatchObject({ modelCv: "rubis", render: { couleurCv: "#111111" } });
  await editor.flushSave();
  expect(requests.map(({ method }) => method)).toEqual(["GET"]);
});

test("a colleague's text isn't replaced by the markup that a field gives to the old one as it opens", async () => {
  let stored = { ...storedCv, content: { nom: "Rakoto", profil: "Texte\nsimple", titre: "" } };
  const requests = stubPlatform(() => success(stored));
  const editor = await open({ id: "42" });
  stored = { ...stored, content: { ...stored.content, profil: "Autre texte" } };
  editor.updateCvContent({ profil: "<p>Texte</p><p>simple</p>" });
  editor.updateCvContent({ titre: "Chef" });
  await editor.flushSave();
  const sent = await requests.find(({ method }) => method === "PUT")?.json();
  expect(sent.content).toMatchObject({ profil: "Autre texte", titre: "Chef" });
});

test("an item that a colleague has removed stays removed when a device comes back late with a change to it", async () => {
  const [first, second] = [
    { id: "a", titre: "A" },
    { id: "b", titre: "B" },
  ];
  let stored: object = { ...storedCv, content: { experiences: [first, second] } };
  let isOnline = true;
  stubPlatform(async (request) => {
    if (!isOnline) throw new TypeError("Failed to fetch");
    if (request.method === "PUT") stored = await request.json();
    return success(stored);
  });
  const editor = await open({ id: "42" });
  isOnline = false;
  editor.updateCvContent({ experiences: [{ ...first, ville: "Toamasina" }, second] });
  await expect(editor.flushSave()).rejects.toThrow("Connexion impossible");
  stored = { ...storedCv, content: { experiences: [second] } };
  isOnline = true;
  editor.updateCvContent({ titre: "Chef" });
  await editor.flushSave();
  expect(stored).toMatchObject({ content: { titre: "Chef", experiences: [second] } });
});

test("what two people add to one list, remove from it and change in it is all kept", async () => {
  // Another application may store an item without an id.
  let stored: object = { ...storedCv, content: { experiences: [{ id: "item-1", titre: "A" }, { titre: "B" }] } };
  stubPlatform(async (request) => {
    if (request.method === "PUT") stored = await request.json();
    return success(stored);
  });
  const [one, other] = [await open({ id: "42" }), await open({ id: "42" })];
  const experiencesOf = ({ state }: typeof one) => state().cv?.content.experiences ?? [];
  one.updateCvContent({ experiences: [...experiencesOf(one).slice(1), { titre: "C" }] });
  const changed = experiencesOf(other).map((item) => (item.titre === "B" ? { ...item, ville: "Toamasina" } : item));
  other.updateCvContent({ experiences: [...changed, { titre: "D" }] });
  await one.flushSave();
  await other.flushSave();
  expect(experiencesOf(other)).toMatchObject([{ titre: "B", ville: "Toamasina" }, { titre: "D" }, { titre: "C" }]);
});
