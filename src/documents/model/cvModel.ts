import type { ReactNode } from "react";
import type { DocumentAtom } from "../atoms/documentDefinition";
import type { Cv } from "../records/cv";
import type { CvModelId } from "../records/cvModelIds";

/** Names a flat `custom_…` field of an older record. */
export type OptionalField = { id: string; label: string };

/** What a renderer receives: the CV is normalised for its model. */
export type CvRenderContext = { cv: Cv; champsOptionnels?: OptionalField[] };

/** `photo` heads a column; `pageOverlay` is drawn over the first page's background. */
export type CvDecorations = { photo?: ReactNode; pageOverlay?: ReactNode };

export type TwoColumnAtoms = {
  leftAtoms: DocumentAtom[] | (CvDecorations & { atoms: DocumentAtom[] });
  rightAtoms: DocumentAtom[];
};

export type CvModelData = CvDecorations & { columns: DocumentAtom[][] };

export type CvModel = {
  id: CvModelId;
  name: string;
  /** Not shown: the pickers use `getModelThumbnail`. */
  thumbnail?: string;
  /** The whole CV as one column; empty for the other models. */
  renderAtoms: (context: CvRenderContext) => DocumentAtom[];
  renderAtomsTwoColumns?: (context: CvRenderContext) => TwoColumnAtoms;
  /** For a page of more than two zones. */
  renderModelData?: (context: CvRenderContext) => CvModelData;
};
