/*
 * Gathers the model objects of the renderers into one ordered list, from which the list of ids and
 * the lookup by id are both derived. A model added to the list is therefore known to both, but it
 * also needs an entry under the same id in cvModelPageConfigs before a document can be built.
 */
import { azurModel } from "../renderers/azur/azur";
import { nocturneModel } from "../renderers/azur/nocturne";
import { studioModel } from "../renderers/azur/studio";
import { atsModel } from "../renderers/oneColumn/ats";
import { classiqueModel } from "../renderers/oneColumn/classique";
import { signatureModel } from "../renderers/oneColumn/signature";
import { prismeModel } from "../renderers/prisme/prisme";
import { diagonalModel } from "../renderers/rubis/diagonal";
import { rubisModel } from "../renderers/rubis/rubis";
import { corailModel } from "../renderers/sidebar/corail";
import { elegantModel } from "../renderers/sidebar/elegant";
import { moderneModel } from "../renderers/sidebar/moderne";
import { timelineModel } from "../renderers/timeline/timeline";
import type { CvModel } from "./cvModel";

/** The models, in the order in which the pickers show them. */
export const cvModelCatalog: readonly CvModel[] = [
  classiqueModel,
  elegantModel,
  moderneModel,
  corailModel,
  atsModel,
  signatureModel,
  timelineModel,
  rubisModel,
  diagonalModel,
  prismeModel,
  azurModel,
  nocturneModel,
  studioModel,
];

export const cvModelIds = cvModelCatalog.map(({ id }) => id);

/**
 * The id must match exactly, case included. An unknown one gives undefined, which
 * createTasmioDocumentDefinition turns into an error.
 */
export const getCvModel = (modelId: string) => cvModelCatalog.find(({ id }) => id === modelId);
