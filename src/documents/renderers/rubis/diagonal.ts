/*
 * Defines a CV model by settings alone: the identity heads the right column as an atom, while the
 * photo lies in the page overlay.
 */
import { createRubisFamilyModel } from "./rubisFamily";
import "./diagonal.css";

export const diagonalModel = createRubisFamilyModel({
  id: "diagonal",
  name: "Diagonal",
  thumbnail: "/cv/model/diagonal.webp",
  prefix: "cv-diagonal",
  defaultLeftSections: ["infos", "competences", "langues", "centreInterets", "certificats"],
  identitySide: "rightAtoms",
  photoSide: "leftAtoms",
  showInfoTitle: true,
  profileTitleInsideCard: false,
  identityAsPageOverlay: false,
  photoAsPageOverlay: true,
});
