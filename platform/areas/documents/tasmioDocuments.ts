/*
 * Stores and serves the CVs and letters of the calling workspace, in two parallel sets of routes.
 * A write parses its body with a schema that drops unknown top-level keys, then sets the dates
 * itself. An update first finds the stored record, then checks the version the client names, and
 * only then parses and writes. The dateModification of each answer is the version to name in the
 * next save.
 */
import type { Area, RouteContext } from "@platform/core/area";
import { megabyte } from "@platform/core/http/requests";
import { Refusal } from "@platform/core/refusal";
import { moduleScope } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Cv } from "@/documents/records/cv";
import { cvRegistryModelIds, defaultCvModelId } from "@/documents/records/cvModelIds";
import { documentModels } from "@/documents/records/documentModels";
import type { TasmioDocument } from "@/documents/records/tasmioDocument";
import { savedCvs, savedLetters } from "./savedDocuments";

/**
 * The dashboard route shares this scope, so a change here applies there too.
 */
export const mayUseTasmio = moduleScope("tasmio", "tasmio.read");

export const cvNotFound = "Ce CV n’existe pas.";
export const documentNotFound = "Ce document n’existe pas.";

/** A new CV or a moved draft carries its photo and its signature as data URLs. */
const withPictures = { bodyLimit: 25 * megabyte };

/** The keys of these parts are open: they are stored as they came. */
const openObject = <Part>() => v.custom<Part>(isPlainObject);

/**
 * Without modelCv a new CV gets the default model, and a changed one keeps the model it has. The
 * three other parts are required.
 */
const cvInput = v.object({
  modelCv: v.optional(v.picklist(cvRegistryModelIds, "Ce modèle de CV n’existe pas.")),
  content: openObject<Cv["content"]>(),
  render: openObject<Cv["render"]>(),
  layout: openObject<Cv["layout"]>(),
});

/**
 * The type is left out on purpose of these fields: an update that sends one has it dropped, so a
 * letter can't turn into a demande. Only creation reads it, through documentInput.
 */
const documentChanges = v.object({
  // May be empty: an autosave leaves while the title is being retyped.
  titre: v.pipe(v.string(), v.maxLength(1000, "Le titre du document est trop long.")),
  modele: v.picklist(
    documentModels.map(({ model }) => model),
    "Ce modèle de document n’existe pas.",
  ),
  contenu: openObject<TasmioDocument["contenu"]>(),
  apparence: openObject<TasmioDocument["apparence"]>(),
});
const documentInput = v.object({ ...documentChanges.entries, type: v.picklist(["lettre", "demande"]) });

/** An autosave stands for the last version that its window knows, and is merged there with a newer one. */
const requireLatest = ({ request }: RouteContext, { dateModification }: { dateModification?: string }) => {
  // Without the header the stored date is compared with itself, so the save passes unchecked. With
  // it, the text must match exactly: a header of 2020-01-01T00:00:00.000Z against a record changed
  // since gives 409. A record that has no date refuses any header.
  const version = request.headers["x-brevantil-version"] ?? dateModification;
  if (version !== dateModification)
    throw new Refusal(409, "concurrentUpdate", "Quelqu’un d’autre vient d’enregistrer ce document. Réessayez.");
};

/**
 * A new record starts with a dateModification, so its first update can already be checked against
 * a version.
 */
export const creationDates = () => ({ dateCreation: now(), dateModification: now() });

/** The CVs, letters and job requests of a workspace, as their editors and the library read and write them. */
export const tasmioDocuments: Area = ({ get, post, put, remove }) => {
  get("/api/tasmio/liste-cv", mayUseTasmio, ({ own }) => own(savedCvs).all());

  get("/api/tasmio/mon_cv/:id", mayUseTasmio, ({ own, params }) => own(savedCvs).require(params.id, cvNotFound));

  post(
    "/api/tasmio/enregistrement_cv",
    mayUseTasmio,
    ({ own, body }) => {
      const { modelCv = defaultCvModelId, ...parts } = parseInput(cvInput, body);
      return own(savedCvs).add({ modelCv, ...parts, ...creationDates() });
    },
    withPictures,
  );

  put(
    "/api/tasmio/modification_cv/:id",
    mayUseTasmio,
    (context) => {
      const { own, params, body } = context;
      // The record is needed before parsing: it gives the version to compare, the model to fall
      // back on and the id to write to.
      const before = own(savedCvs).require(params.id, cvNotFound);
      requireLatest(context, before);
      // Content, render and layout are replaced whole, not merged, so a key missing from the body
      // is gone from the CV. Only a missing modelCv keeps its stored value.
      const { modelCv = before.modelCv, ...parts } = parseInput(cvInput, body);
      return own(savedCvs).change(before.id, { modelCv, ...parts, dateModification: now() });
    },
    withPictures,
  );

  remove("/api/tasmio/suppression_cv/:id", mayUseTasmio, ({ own, params }) => {
    // Going through require first refuses an unknown id with a message instead of passing it to
    // remove.
    own(savedCvs).remove(own(savedCvs).require(params.id, cvNotFound).id);
  });

  get("/api/tasmio/documents", mayUseTasmio, ({ own }) => own(savedLetters).all());

  get("/api/tasmio/documents/:id", mayUseTasmio, ({ own, params }) =>
    own(savedLetters).require(params.id, documentNotFound),
  );

  post(
    "/api/tasmio/documents",
    mayUseTasmio,
    ({ own, body }) => own(savedLetters).add({ ...parseInput(documentInput, body), ...creationDates() }),
    withPictures,
  );

  put(
    "/api/tasmio/documents/:id",
    mayUseTasmio,
    (context) => {
      const { own, params, body } = context;
      const before = own(savedLetters).require(params.id, documentNotFound);
      requireLatest(context, before);
      // Only the parsed fields and the new date are handed over, so the type and dateCreation stay
      // as stored. Letters are keyed by documentId, where CVs use id.
      return own(savedLetters).change(before.documentId, {
        ...parseInput(documentChanges, body),
        dateModification: now(),
      });
    },
    withPictures,
  );

  remove("/api/tasmio/documents/:id", mayUseTasmio, ({ own, params }) => {
    own(savedLetters).remove(own(savedLetters).require(params.id, documentNotFound).documentId);
  });
};
