/*
 * Draws the Élégant model, with contacts and short lists on the left, and the identity and longer
 * sections on the right. The shared sidebar code produces both columns and asks back for the class
 * of each right-hand title, which carries one of four colour themes. The photo travels beside the
 * left atoms, not among them.
 */
import type { CvModel } from "../../model/cvModel";
import { getRenderSectionOrder } from "../../records/activeSections";
import type { Cv } from "../../records/cv";
import type { SectionKey } from "../../records/sectionKeys";
import { renderPhoto } from "../shared/pictures";
import { titleStyle } from "../shared/titleStyle";
import { DatedItem, identityAtoms, renderSidebarSections } from "./sidebarSections";
import "./elegant.css";

const themes = ["rose", "lavande", "champagne", "ivoire"];

/** These sections keep their theme wherever they stand; the others take it from their place in the CV. */
const themedSections: SectionKey[] = [
  "experiences",
  "formations",
  "projets",
  "certificats",
  "profil",
  "diplomes",
  "references",
  "benevolats",
  "publications",
  "realisations",
  "prixDistinctions",
  "portfolio",
];

/**
 * The index wraps around the four themes: profil is at index 4 of themedSections, and 4 % 4 = 0
 * gives rose. Reordering that list therefore recolours titles. The key must be in the list or in
 * the CV's order, since an index of -1 would match no theme.
 */
const themeClass = (cv: Cv, key: SectionKey) => {
  const index = (themedSections.includes(key) ? themedSections : getRenderSectionOrder(cv)).indexOf(key);
  return `cv-elegant-theme-${themes[index % themes.length]}`;
};

export const elegantModel: CvModel = {
  id: "elegant",
  name: "Élégant",
  renderAtoms: () => [],
  renderAtomsTwoColumns: (context) => {
    const { cv } = context;
    const photo = renderPhoto(cv.content);
    // Unlike jobTitleStyle, this keeps the font and weight of the section titles; only their case
    // and bottom margin are dropped.
    const jobStyle = { ...titleStyle(cv.render), textTransform: undefined, marginBottom: undefined };
    const { leftAtoms, rightAtoms } = renderSidebarSections(context, {
      id: "elegant",
      leftSections: ["infos", "qualites", "centreInterets", "langues", "competences"],
      contactOrder: [
        "email",
        "licence",
        "nationality",
        "phones",
        "address",
        "birth",
        "sex",
        "civilStatus",
        "identityCard",
      ],
      rightTitleClass: (key) => themeClass(cv, key),
      keepsFreeTextLevel: true,
      item: (item) => <DatedItem id="elegant" item={item} />,
    });
    return {
      leftAtoms: { photo: photo && <div className="cv-elegant-photo">{photo}</div>, atoms: leftAtoms },
      rightAtoms: [...identityAtoms("elegant", cv.content, jobStyle), ...rightAtoms],
    };
  },
};
