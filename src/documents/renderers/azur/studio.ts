/*
 * Defines the Studio model by config alone: last name first, contacts in a closing panel, and the
 * job on the photo when there is one.
 */
import { createAzurFamilyModel } from "./azurFamily";
import "./studio.css";

export const studioModel = createAzurFamilyModel({
  id: "studio",
  name: "Studio",
  thumbnail: "/images/cv-studio.svg",
  prefix: "cv-studio",
  defaultLeftSections: ["infos", "qualites", "centreInterets", "langues", "competences"],
  identitySide: "rightAtoms",
  photoSide: "leftAtoms",
  jobPlacement: "photo",
  identityNameOrder: "lastFirst",
  contactFooter: true,
  complexItemLayout: "titleThenMeta",
});
