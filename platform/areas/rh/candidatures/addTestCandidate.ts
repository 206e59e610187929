/*
 * Sets up a candidate for tests who owns a workspace with a CV, a letter and a photo. The
 * documents are copied from records 1 of the Café, so the tests can compare against known content
 * while changing Solo's copies.
 */
import { savedCvs, savedLetters } from "@platform/areas/documents/savedDocuments";
import { createEspace } from "@platform/areas/workspace/createEspace";
import { lieuRecords } from "@platform/areas/workspace/lieux";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Store } from "@platform/core/store";

/** One white pixel, as a PNG. */
export const tinyPicture = Buffer.from(
  "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAAAAAA6fptVAAAACklEQVR4nGP4DwABAQEAsTj2FAAAAABJRU5ErkJggg==",
  "base64",
);

/** For tests: gives Solo a workspace of his own, with copies of the Café's CV and letter. */
export const addTestCandidate = (store: Store) => {
  // The place is copied from the boutique without its id, so the new workspace does not claim the
  // identity of the original record.
  const lieuPrincipal = { ...ownedBy(store, demo.epicerie)(lieuRecords).require(demo.boutique), id: undefined };
  const identity = { nom: "Atelier Solo", telephone: "+261341200055", fuseauHoraire: "UTC", devise: "MGA" };
  const { espace } = createEspace(store, demo.solo, { ...identity, lieuPrincipal }, ["tasmio"]);

  const own = ownedBy(store, espace.espaceId);
  const cafe = ownedBy(store, demo.cafe);
  const photo = "tasmio/solo.png";
  // The file is stored under "image/" plus the path written in the CV, which is the key that
  // freezing a CV looks up to embed the photo.
  store.files.put(`image/${photo}`, { type: "image/png", content: tinyPicture });
  const cv = cafe(savedCvs).require(1);
  // The name carries markup on purpose: a name is plain text, and the tests check that its tags
  // survive the copy made for the recruiter.
  const content = { ...cv.content, prenom: "Solo", nom: "<b>Ravelo</b>", photo };
  return {
    own,
    espace,
    cv: own(savedCvs).add({ ...cv, id: undefined, content }),
    letter: own(savedLetters).add({ ...cafe(savedLetters).require(1), documentId: undefined }),
  };
};
