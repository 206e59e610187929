/*
 * Checks the rules for client orders through the routes: the path of statuses, the revision that
 * guards against overwriting, and the input that is refused. The last test needs no platform and
 * covers the labels under which documents are offered for linking.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { readDocumentOptions, readPrestations } from "@/cv/records/prestation";
import { sampleCv } from "@/documents/samples/cvSamples";
import { savedCvs } from "../savedDocuments";

/**
 * A valid order with two traps: the spaces around the name must be trimmed, and 4.35 must pass as
 * a price with two decimals although 4.35 * 100 gives 434.99999999999994.
 */
const order = {
  clientNom: " Lova ",
  referenceClient: "",
  titre: "CV",
  notes: "",
  prixVente: 4.35,
  echeance: null,
  documents: [{ type: "cv", id: 1 }],
};

const start = async () => {
  const platform = await startTestPlatform();
  const hanta = platform.signIn("hanta", demo.cafe);
  const create = (changes = {}) => hanta.call("POST /api/tasmio/prestations", { ...order, ...changes });
  return { ...platform, hanta, create };
};

test("an order moves one status at a time, from its latest revision, and is then closed", async () => {
  const { hanta, create } = await start();
  const { id } = await create();
  const move = (statut: string, revision: number) =>
    hanta.call(`PUT /api/tasmio/prestations/${id}`, { ...order, statut, revision });

  // A new order can't jump to delivered. The refusal leaves the revision at 1, which the next call
  // relies on.
  expect(await move("livree", 1)).toBe("400 invalidPayload");
  await move("en_cours", 1);
  // The move before raised the revision to 2, so a change based on 1 is out of date.
  expect(await move("annulee", 1)).toBe("409 concurrentUpdate");
  // The order keeps its link to a deleted document.
  await hanta.call("DELETE /tasmio/suppression_cv/1");
  expect(await move("prete", 2)).toMatchObject({ dateLivraison: null });
  await move("livree", 3);
  // Revision 4 is the current one, so the refusal comes from the order being closed and not from
  // an outdated revision.
  expect(await move("livree", 4)).toBe("409 invalidState");

  const [latest] = readPrestations(await hanta.call("GET /api/tasmio/prestations"));
  expect(latest).toMatchObject({ ...order, clientNom: "Lova", devise: "MGA", dateLivraison: expect.any(String) });
});

test("an order with a wrong price, no client or a wrong document is refused", async () => {
  const { create, own } = await start();
  // This CV exists, but in another workspace, so linking it to a café order must fail like a
  // missing one.
  const foreignCv = own(demo.epicerie)(savedCvs).add({ ...sampleCv("ats", "short"), id: undefined });
  // In turn: a third decimal, a price that is too high, a name that is empty once trimmed, the
  // same document twice, and a foreign document.
  const faults = [
    { prixVente: 1.005 },
    { prixVente: 1e12 },
    { clientNom: "  " },
    { documents: [...order.documents, ...order.documents] },
    { documents: [{ type: "cv", id: foreignCv.id }] },
  ];
  for (const fault of faults) expect(await create(fault), JSON.stringify(fault)).toBe("400 invalidPayload");
});

// The names must survive incomplete content: a null or empty name is left out, a number in place
// of a sender's name is ignored, and with nothing usable the kind and id remain, as in "CV 12".
test("every document that can be linked has a name, and the newest of a kind comes first", () => {
  const cvs = [
    { id: 12, content: { nom: null } },
    { id: 13, content: { prenom: "Lova", nom: "", titre: "Comptable" } },
  ];
  const letters = [
    { documentId: 3, titre: "Lettre", contenu: { expediteurNom: "Lova" } },
    { documentId: 4, titre: "", contenu: { expediteurNom: 7 } },
  ];
  const labels = readDocumentOptions(cvs, letters).map(({ label }) => label);
  expect(labels).toEqual(["Lova · Comptable", "CV 12", "Document 4", "Lettre · Lova"]);
});
