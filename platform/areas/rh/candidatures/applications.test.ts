/*
 * Follows applications through the client APIs, from the candidate's side and the recruiter's.
 * Each test starts a fresh platform with Solo as the candidate and the first published offer of
 * the grocery as the target, then switches between users to act and to check. The store is touched
 * directly only to change a document or an offer behind the API's back.
 */
import { savedCvs } from "@platform/areas/documents/savedDocuments";
import { demo } from "@platform/core/demo";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import type { RhApplicationInput } from "@/modules/rh/records/application";
import { recruitmentApi, rhApi } from "@/modules/rh/rhApi";
import { offers } from "../offres/offers";
import { addTestCandidate, tinyPicture } from "./addTestCandidate";

const application = {
  letterId: null,
  fullName: "Solo Ravelo",
  email: "solo@exemple.mg",
  phone: "",
  consent: true,
} satisfies Partial<RhApplicationInput>;

/**
 * The candidate stays in a field of its own because it has an "own" too, which would otherwise
 * replace the platform's. becomeSolo is a function, so that a test can return to Solo after acting
 * as somebody else.
 */
const start = async () => {
  const platform = await startTestPlatform();
  const { espace, ...candidate } = addTestCandidate(platform.store);
  return {
    ...platform,
    candidate,
    offerId: platform.own()(offers).find({ status: "published" })?.id ?? expect.unreachable("No open offer"),
    becomeSolo: () => platform.become("solo", espace.espaceId),
  };
};

test("an application keeps its documents, goes from stage to stage, and ends in an employee record", async () => {
  const { become, becomeSolo, candidate, offerId, signIn } = await start();
  const { cv, letter, own } = candidate;
  const [cvId, letterId] = [cv.id, letter.documentId];
  const screen = await signIn("hanta").connect();
  await screen.emitWithAck("espace:change", { espaceId: demo.epicerie });
  // The listener is set up before the application is sent; set up afterwards, it could miss the
  // event.
  const change = nextEvent(screen, "rh:recruitmentChanged");

  becomeSolo();
  const { cvs, letters } = await recruitmentApi.documents();
  expect([cvs.map(({ id }) => id), letters.map(({ id }) => id)]).toEqual([[cvId], [letterId]]);
  await recruitmentApi.apply(offerId, { ...application, cvId, letterId }, crypto.randomUUID());
  expect(await change).toEqual({ espaceId: demo.epicerie });
  // The second attempt leaves out the letter and is still refused: what counts is the pair of
  // offer and account, not the documents.
  await expect(recruitmentApi.apply(offerId, { ...application, cvId }, crypto.randomUUID())).rejects.toThrow(
    "déjà envoyé une candidature",
  );
  // Changes the CV after it was sent. The recruiter must go on seeing the earlier title,
  // "Responsable logistique", because the application holds a copy.
  own(savedCvs).change(cvId, { content: { ...cv.content, titre: "Autre métier" } });

  become("hanta");
  // The list begins with the newest application, so the first entry is the one Solo has just sent.
  const id = (await rhApi.applications())[0]?.id ?? 0;
  const { cvSnapshot, letterSnapshot } = await rhApi.application(id);
  // The tags in the name stay as text, since a name is not a rich text field, and the path of the
  // photo has become the picture itself.
  expect(cvSnapshot.content).toMatchObject({
    nom: "<b>Ravelo</b>",
    titre: "Responsable logistique",
    photo: `data:image/png;base64,${tinyPicture.toString("base64")}`,
    profil: expect.stringMatching(/^Dix ans/),
  });
  expect(letterSnapshot?.contenu).toMatchObject({ objet: expect.any(String) });

  const hiring = { jobTitle: "Rayon", department: "Vente", startedOn: "2026-02-01" } as const;
  const hire = () => rhApi.hire(id, { ...hiring, reuseCandidateIdentity: true }, crypto.randomUUID());
  const interview = {
    scheduledAt: "2026-01-12T07:00:00.000Z",
    location: "Bureau",
    lieuId: null,
    notes: "À neuf heures",
  };
  // The application is still at "received", where an interview is not allowed.
  await expect(rhApi.planInterview(id, interview, crypto.randomUUID())).rejects.toThrow("ne le permet pas");
  await rhApi.decide(id, { status: "shortlisted", note: "Bon profil" });
  // This attempt has to come after the shortlisting, because the stage is checked before the
  // place. Its refusal must leave no trace: later a single interview is found.
  await expect(rhApi.planInterview(id, { ...interview, lieuId: demo.salle }, crypto.randomUUID())).rejects.toThrow(
    "lieu actif",
  );
  await rhApi.planInterview(id, { ...interview, lieuId: demo.boutique }, crypto.randomUUID());
  // An interview alone is not enough to hire; the application must first be accepted.
  await expect(hire()).rejects.toThrow("ne le permet pas");
  await rhApi.decide(id, { status: "accepted", note: "Oui" });
  await hire();
  await expect(hire()).rejects.toThrow("ne le permet pas");
  const hired = await rhApi.application(id);
  expect(hired.interviews).toEqual([expect.objectContaining({ lieuNom: "Boutique d’Analakely" })]);
  // The interview's notes become the note of its step, and hiring adds a step with an empty one.
  // Refused attempts leave nothing in the history.
  expect(hired.history.map(({ toStatus, note }) => [toStatus, note])).toEqual([
    ["received", ""],
    ["shortlisted", "Bon profil"],
    ["interview", "À neuf heures"],
    ["accepted", "Oui"],
    ["hired", ""],
  ]);

  becomeSolo();
  expect(await recruitmentApi.applications()).toEqual([
    { id, offerId, offerTitle: "Responsable de rayon", status: "hired", createdAt: expect.any(String) },
  ]);
});

test("nobody applies to a suspended offer, nor with another workspace’s documents, nor with an endless CV", async () => {
  const { becomeSolo, own, offerId, candidate } = await start();
  becomeSolo();
  // CV 1 is the Café's, the very one Solo's was copied from, so it exists but not in his
  // workspace.
  await expect(recruitmentApi.apply(offerId, { ...application, cvId: 1 }, crypto.randomUUID())).rejects.toThrow(
    "Ce CV n’existe pas.",
  );
  const { id: cvId, content } = candidate.cv;
  // Goes over both limits: 100,000 values against 5,000 allowed, and about 400,000 bytes of JSON
  // against 200,000.
  candidate.own(savedCvs).change(cvId, { content: { ...content, competences: Array(100_000).fill("a") } });
  await expect(recruitmentApi.apply(offerId, { ...application, cvId }, crypto.randomUUID())).rejects.toThrow(
    "trop longs",
  );
  // The CV is still too long here, yet the refusal speaks of the offer, because the offer is
  // checked before the documents are read.
  own()(offers).change(offerId, { status: "suspended" });
  await expect(
    recruitmentApi.apply(offerId, { ...application, cvId: candidate.cv.id }, crypto.randomUUID()),
  ).rejects.toThrow("ne reçoit plus");
});

test("applications are read by the staff with the right, and by nobody else", async () => {
  const { signIn, becomeSolo } = await start();
  for (const route of ["GET /api/rh/applications", "GET /api/rh/applications/1", "POST /api/rh/applications/1/status"])
    expect(await signIn("mamy").call(route)).toBe("403 permissionDenied");
  // The same person is refused for another reason when signed in to the Café: there the module
  // itself is denied, not just the right.
  expect(await signIn("hanta", demo.cafe).call("GET /api/rh/applications/1")).toBe("403 moduleAccessDenied");
  becomeSolo();
  // The candidate's list asks for no right in human resources; without an application it is empty
  // rather than refused.
  expect(await recruitmentApi.applications()).toEqual([]);
});
