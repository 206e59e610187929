/*
 * Defines a CV model whose identity and photo both lie in the page overlay, so neither becomes an
 * atom of a column.
 */
import { createRubisFamilyModel } from "./rubisFamily";
import "./rubis.css";

export const rubisModel = createRubisFamilyModel({
  id: "rubis",
  name: "Rubis",
  thumbnail: "/cv/model/rubis.webp",
  prefix: "cv-rubis",
  defaultLeftSections: ["experiences", "projets", "benevolats", "publications", "realisations"],
  identitySide: "leftAtoms",
  photoSide: "rightAtoms",
  showInfoTitle: false,
  profileTitleInsideCard: true,
  identityAsPageOverlay: true,
  photoAsPageOverlay: true,
});
