/*
 * Serves the candidate's side: the documents they can send, the applications they have sent, and
 * sending a new one. Sending spans two workspaces: the documents are read from the candidate's,
 * while the application is written to the one that published the offer. The documents are frozen
 * and measured in between, so the recruiter gets a copy and needs no access to the originals.
 */
import { savedCvs, savedLetters } from "@platform/areas/documents/savedDocuments";
import { cvNotFound, documentNotFound, mayUseTasmio } from "@platform/areas/documents/tasmioDocuments";
import type { Area } from "@platform/core/area";
import { ownedBy } from "@platform/core/own";
import { parseInput } from "@/core/records/inputs";
import { formatFullName } from "@/core/values/formatFullName";
import { isWritten } from "@/documents/records/tasmioDocument";
import {
  type RhCandidateApplication,
  type RhCandidateDocuments,
  rhApplicationInput,
} from "@/modules/rh/records/application";
import { announceChange } from "../announceChange";
import { openOffers } from "../offres/offers";
import { offerNotOpen } from "../offres/publicOffers";
import { addApplication, applicationsOf } from "./applications";
import { freezeContent, refuseEndlessText } from "./freezeContent";

/** What a candidate does, from a workspace of their own. */
export const recruitmentRoutes: Area = ({ get, post }) => {
  // Gives just enough to choose a document by. Letters that do not pass isWritten are left out,
  // and the contents themselves are not sent.
  get(
    "/api/rh/recruitment/documents",
    mayUseTasmio,
    ({ own }): RhCandidateDocuments => ({
      cvs: own(savedCvs)
        .all()
        .map(({ id, content }) => ({ id, title: content.titre ?? null, fullName: formatFullName(content) })),
      letters: own(savedLetters)
        .where({ type: "lettre" })
        .filter(isWritten)
        .map(({ documentId, titre, contenu }) => ({
          id: documentId,
          title: titre,
          company: contenu.destinataireEntreprise,
          subject: contenu.objet,
          date: contenu.date,
        })),
    }),
  );

  // Looks up by account and not by workspace, so the same person finds their applications from
  // whichever workspace they are in, the last of the stored order first.
  get("/api/rh/recruitment/applications", mayUseTasmio, ({ store, utilisateur }) =>
    applicationsOf(store, utilisateur.utilisateurId)
      .all()
      .map(
        ({ id, offerId, offerTitle, status, createdAt }): RhCandidateApplication => ({
          id,
          offerId,
          offerTitle,
          status,
          createdAt,
        }),
      )
      .reverse(),
  );

  post("/api/rh/recruitment/offers/:id/applications", mayUseTasmio, (context) => {
    const { store, own, utilisateur, params, body } = context;
    // The offer is looked up among the open ones of all workspaces, and first, so a closed offer
    // is refused before the documents are considered.
    const offer = openOffers(store).require(params.id, offerNotOpen);
    const { cvId, letterId, fullName, email, phone } = parseInput(rhApplicationInput, body);
    // Both documents are sought in the candidate's own workspace, so the id of somebody else's
    // counts as not found. The letter is optional.
    const cv = own(savedCvs).require(cvId, cvNotFound);
    const letter = letterId ? own(savedLetters).require(letterId, documentNotFound) : null;
    // From here on writing happens as the workspace of the offer, not as that of the candidate who
    // sends the request.
    const recruiter = ownedBy(store, offer.espaceId);
    const documents = {
      cv: freezeContent(store, cv.content),
      letter: letter && freezeContent(store, letter.contenu),
    };
    // Measures the frozen copies, which are what gets stored, and does so before anything is
    // written.
    refuseEndlessText(documents);
    addApplication(recruiter, offer, {
      fullName,
      email,
      phone,
      utilisateurId: utilisateur.utilisateurId,
      ...documents,
    });
    // The recruiter's workspace must replace the candidate's after the spread: it is the
    // recruiter's screens that have to load again.
    announceChange({ ...context, own: recruiter });
  });
};
