import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { now } from "@platform/core/time";
import { sectionPlainText } from "@/documents/records/sectionContent";
import { sampleCv } from "@/documents/samples/cvSamples";
import { sampleLetter } from "@/documents/samples/letterSamples";
import { savedCvs, savedLetters } from "./savedDocuments";

/** The first CV and the first letter, at the Café: the developers' page asks for its PDFs under their ids. */
export const savedDocumentsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const dates = { dateCreation: now(), dateModification: now() };
  const { modelCv, content, render, layout } = sampleCv("classique", "short");
  own(savedCvs).add({ modelCv, content, render, layout, ...dates });
  const letter = sampleLetter("classique", "short");
  // The sample's markup would show in the letter's plain fields.
  const contenu = { ...letter.contenu, corps: sectionPlainText(letter.contenu.corps) };
  own(savedLetters).add({ ...letter, contenu, ...dates });
};
