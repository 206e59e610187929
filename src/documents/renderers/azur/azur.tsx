/*
 * Draws the Azur CV model in four columns: the profile, the contact section, then what is left of
 * the left side and of the right side. The atoms come from the shared family code, get an icon
 * badge on their section titles, and are then regrouped by section. Because the config puts name
 * and photo in the page overlay, the columns hold neither of them, and the overlay is built here
 * from the same config.
 */
import type { DocumentAtom } from "../../atoms/documentDefinition";
import type { CvModel } from "../../model/cvModel";
import { CvIcon, type CvIconName } from "../shared/CvIcon";
import { type AzurFamilyConfig, createAzurFamilyModel, pageHeaderParts, renderAzurFamilyColumns } from "./azurFamily";
import "./azur.css";

const config: AzurFamilyConfig = {
  id: "azur",
  name: "Azur",
  thumbnail: "/images/cv-azur.svg",
  prefix: "cv-azur",
  defaultLeftSections: ["profil", "infos", "centreInterets", "langues", "qualites"],
  identitySide: "rightAtoms",
  photoSide: "leftAtoms",
  pageOverlayIdentity: true,
  pageOverlayPhoto: true,
  structuredLeft: true,
};

const sectionIcons: Partial<Record<string, CvIconName>> = {
  infos: "person",
  diplomes: "diploma",
  formations: "interest",
  experiences: "work",
  certificats: "award",
  realisations: "award",
  prixDistinctions: "award",
  competences: "sparkles",
  langues: "place",
  qualites: "quality",
  centreInterets: "interest",
  publications: "interest",
  projets: "work",
  references: "person",
  benevolats: "quality",
};

/**
 * Sections absent from the map, such as "profil" or a custom section, fall back to the "profile"
 * icon.
 */
const azurSectionIcon = (section: string) => <CvIcon name={sectionIcons[section] ?? "profile"} size={15} />;

const withTitleBadge = (atom: DocumentAtom): DocumentAtom => {
  // A title needs its section to choose an icon; other atoms pass through unchanged.
  if (atom.kind !== "title" || !atom.section) return atom;
  const element = (
    <div className="cv-azur-title-row">
      <span className="cv-azur-title-icon" aria-hidden="true">
        {azurSectionIcon(atom.section)}
      </span>
      {atom.element}
    </div>
  );
  // The copy keeps the key and section, which the regrouping below filters on.
  return { ...atom, element };
};

/** The sections of the dark band, whatever their placement. */
const bandSections = ["profil", "infos"];

export const azurModel: CvModel = {
  ...createAzurFamilyModel(config),
  renderModelData: (context) => {
    const { leftAtoms, rightAtoms } = renderAzurFamilyColumns(context, config);
    const sides = [leftAtoms, rightAtoms].map((atoms) => atoms.map(withTitleBadge));
    const { photo, identity } = pageHeaderParts(context.cv.content, config);
    // A band section is gathered from both sides, so moving "infos" to the right column still
    // fills the second column here. An atom without a section counts as "" and stays on its own
    // side.
    return {
      columns: [
        ...bandSections.map((key) => sides.flat().filter(({ section }) => section === key)),
        ...sides.map((atoms) => atoms.filter(({ section = "" }) => !bandSections.includes(section))),
      ],
      pageOverlay: (
        <div className="cv-azur-page-header">
          {photo}
          {identity}
        </div>
      ),
    };
  },
};
