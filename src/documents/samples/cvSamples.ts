import type { Cv, StoredCv } from "../records/cv";
import { normalizeCv } from "../records/normalizeCv";
import { hostileCv } from "./hostileCv";
import { longCvContent } from "./longCvContent";
import { shortCvContent } from "./shortCvContent";

export const cvSampleNames = ["short", "long", "hostile"] as const;

export type CvSampleName = (typeof cvSampleNames)[number];

const samples: Record<CvSampleName, StoredCv> = {
  short: { content: shortCvContent },
  long: { content: longCvContent },
  hostile: hostileCv,
};

/** A made-up CV in the given model, for tests, the developers' page and the models' pictures. */
export const sampleCv = (modelId: string, name: CvSampleName): Cv =>
  normalizeCv({ ...samples[name], modelCv: modelId });
