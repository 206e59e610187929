/*
 * Draws the Nocturne CV model, whose left column is split into coloured zones. The shared family
 * code supplies both columns, with name and photo as separate atoms on the left; these two are
 * merged into one band at the top, and the remaining left atoms are each wrapped in a zone. The
 * right column is passed on untouched.
 */
import type { DocumentAtom } from "../../atoms/documentDefinition";
import type { CvModel } from "../../model/cvModel";
import { type AzurFamilyConfig, createAzurFamilyModel, renderAzurFamilyColumns } from "./azurFamily";
import "./nocturne.css";

const config: AzurFamilyConfig = {
  id: "nocturne",
  name: "Nocturne",
  thumbnail: "/images/cv-nocturne.svg",
  prefix: "cv-nocturne",
  defaultLeftSections: ["infos", "qualites", "centreInterets", "langues", "competences"],
  identitySide: "leftAtoms",
  photoSide: "leftAtoms",
};

const topBand = (identity?: DocumentAtom, photo?: DocumentAtom): DocumentAtom => ({
  key: "cv-nocturne-top-band",
  section: "identite",
  fragmentation: "none",
  element: (
    <div className="cv-nocturne-zone cv-nocturne-zone-top cv-nocturne-zone-header">
      {identity && <div className="cv-nocturne-zone-identity">{identity.element}</div>}
      {photo && <div className="cv-nocturne-zone-photo">{photo.element}</div>}
    </div>
  ),
});

/**
 * The wrapper goes around one atom at a time, so a zone can still be split between pages. A
 * "langues" atom lands in the lower zone, and so does an atom without a section.
 */
const inZone = (atom: DocumentAtom): DocumentAtom => {
  const zone = atom.section === "infos" ? "middle" : "lower";
  return { ...atom, element: <div className={`cv-nocturne-zone cv-nocturne-zone-${zone}`}>{atom.element}</div> };
};

/** The sidebar: name and photo on one panel, the contact rows on the grey, the rest on a second panel. */
const toZones = (atoms: DocumentAtom[]) => {
  // These two names must match the sections set by `identityAtoms` and `photoAtoms`; an atom that
  // is not found here would be wrapped in the lower zone like an ordinary section.
  const identity = atoms.find(({ section }) => section === "identite");
  const photo = atoms.find(({ section }) => section === "photo");
  const sections = atoms.filter((atom) => atom !== identity && atom !== photo).map(inZone);
  return identity || photo ? [topBand(identity, photo), ...sections] : sections;
};

export const nocturneModel: CvModel = {
  ...createAzurFamilyModel(config),
  renderAtomsTwoColumns: (context) => {
    const { leftAtoms, rightAtoms } = renderAzurFamilyColumns(context, config);
    return { leftAtoms: toZones(leftAtoms), rightAtoms };
  },
};
