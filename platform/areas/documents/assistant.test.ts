/*
 * Drives the writing assistant through its HTTP routes on a test platform and compares the AI
 * credit balance before and after. Each test gets its own platform from atTheCafe, whose helpers
 * return either a response body or a text such as "402 insufficientCredit" for a refusal.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { creditEntriesOf, moveCredits } from "../workspace/espaceBilling";

const atTheCafe = async () => {
  const { signIn, own } = await startTestPlatform();
  const hanta = signIn("hanta", demo.cafe);
  const suggest = (section: string, previousSuggestions: string[] = [], cvId = 1) =>
    hanta.call("POST /api/tasmio/cv/suggestions", { cvId, section, previousSuggestions });
  // The ledger's last entry carries the running balance; an empty ledger counts as 0.
  const balance = () => creditEntriesOf(own(demo.cafe), "ia").at(-1)?.soldeApresCredits ?? 0;
  return { hanta, own: own(demo.cafe), suggest, balance };
};

test("proposals come from the CV, repeat nothing, and cost one AI credit unless there are none", async () => {
  const { hanta, suggest, balance } = await atTheCafe();
  const before = balance();

  expect((await suggest("profil")).suggestions[0]).toMatch(/^Responsable logistique.*Épices de l’Est/);
  // The odd case and spaces show that proposals are compared by key and not letter by letter.
  const { suggestions } = await suggest("competences", ["  INVENTAIRE "]);
  expect(suggestions).toContain("Suivi des fournisseurs");
  for (const known of ["Gestion des stocks", "Inventaire"]) expect(suggestions).not.toContain(known);

  // The blank CV has no title to build a profile on, so of three requests only two are paid for.
  const blank = await hanta.call("POST /api/tasmio/enregistrement_cv", { content: {}, render: {}, layout: {} });
  expect(await suggest("profil", [], blank.id)).toEqual({ suggestions: [] });
  expect(balance()).toBe(before - 2);
});

test("an outage is free, and an empty wallet refuses", async () => {
  const { hanta, own, suggest, balance } = await atTheCafe();
  const before = balance();
  // Swallows a single console.error, the one expected from the outage; a later one would still be
  // printed.
  vi.spyOn(console, "error").mockImplementationOnce(() => {});
  await hanta.send("POST /assistant", { state: "down" });
  expect([await suggest("qualites"), balance()]).toEqual(["500 internalError", before]);

  await hanta.send("POST /assistant", { state: "up" });
  // Debiting exactly the balance leaves 0, so the next job finds nothing to pay with.
  const spent = { reason: "Test", referenceType: "test", referenceId: "1", idempotencyKey: "test" };
  moveCredits(own, { ...spent, entryType: "debit", quantiteCredits: before }, "ia");
  expect(await suggest("qualites")).toBe("402 insufficientCredit");
});

test("a letter is drafted from the CV and stored, then reworded differently at each request", async () => {
  const { hanta, balance } = await atTheCafe();
  const before = balance();
  const contexteCandidature = {
    ...{ objectif: "stage", ton: "formel", entrepriseCible: "Sucre & Sel", secteurCible: "" },
    ...{ motivation: "j’admire vos produits", elementsAValoriser: "" },
  };
  const generate = (cvId: number) =>
    hanta.call("POST /tasmio/documents/1/generate", { cvId, emploiRecherche: "Acheteuse", contexteCandidature });
  const reword = (previousSuggestion: string | null) =>
    hanta.call("POST /api/tasmio/documents/1/suggestion", {
      ...{ section: "corps", mode: "reformuler", prompt: "Plus naturel" },
      previousSuggestion,
    });

  // The missing CV is refused before any charge, which is why the total below is 3: one draft and
  // two rewordings.
  expect(await generate(99)).toBe("404 invalidReference");
  const { document } = await generate(1);
  expect(document.contenu.introduction).toMatch(/^J’ai l’honneur.*stage.*Acheteuse.*Sucre & Sel/);
  expect(document.contenu.corps).toMatch(/Épices de l’Est.*\n\nJ’admire vos produits\.$/);

  const first = (await reword(null)).suggestion;
  const second = (await reword(first)).suggestion;
  expect(new Set([document.contenu.corps, first, second]).size).toBe(3);
  expect(second).toMatch(/Épices de l’Est.*\n\nJ’admire/);
  // Rewordings are only proposed, so the stored letter is still the draft.
  expect(await hanta.call("GET /tasmio/documents/1")).toEqual(document);
  expect(balance()).toBe(before - 3);
});
