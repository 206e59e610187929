import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { sectionPlainText } from "@/documents/records/sectionContent";
import { sampleCv } from "@/documents/samples/cvSamples";
import { sampleLetter } from "@/documents/samples/letterSamples";
import { samplePortrait } from "@/documents/samples/samplePictures";
import { savedCvs, savedLetters } from "./savedDocuments";

/** Its photo is a file, as after an upload: the editor sends one that is inside the CV, and uploads take no SVG. */
export const demoCv = (store: Store, modelId: string) => {
  const { modelCv, content, render, layout } = sampleCv(modelId, "short");
  const photo = "tasmio/portrait.svg";
  const drawing = decodeURIComponent(samplePortrait.replace(/^.*?,/, ""));
  store.files.put(`image/${photo}`, { type: "image/svg+xml", content: Buffer.from(drawing) });
  return { modelCv, content: { ...content, photo }, render, layout };
};

/** The first CV and the first letter, at the Café: the developers' page asks for its PDFs under their ids. */
export const savedDocumentsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const dates = { dateCreation: now(), dateModification: now() };
  own(savedCvs).add({ ...demoCv(store, "classique"), ...dates });
  const letter = sampleLetter("classique", "short");
  // The sample's markup would show in the letter's plain fields.
  const contenu = { ...letter.contenu, corps: sectionPlainText(letter.contenu.corps) };
  own(savedLetters).add({ ...letter, contenu, ...dates });
};
