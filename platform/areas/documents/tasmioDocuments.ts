import { hash } from "node:crypto";
import type { Area } from "@platform/core/area";
import { megabyte } from "@platform/core/http/requests";
import type { Own } from "@platform/core/own";
import { moduleScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { isPlainObject } from "@/core/records/checks";
import { parseInput } from "@/core/records/inputs";
import type { Cv } from "@/documents/records/cv";
import { cvRegistryModelIds, defaultCvModelId } from "@/documents/records/cvModelIds";
import { documentModels } from "@/documents/records/documentModels";
import type { TasmioDocument } from "@/documents/records/tasmioDocument";
import { savedCvs, savedLetters } from "./savedDocuments";

export const mayUseTasmio = moduleScope("tasmio", "tasmio.read");

export const cvNotFound = "Ce CV n’existe pas.";
export const documentNotFound = "Ce document n’existe pas.";

/** A new CV or a moved draft carries its photo and its signature as data URLs. */
const withPictures = { bodyLimit: 25 * megabyte };

/** The keys of these parts are open: they are stored as they came. */
const openObject = <Part>() => v.custom<Part>(isPlainObject);

const cvInput = v.object({
  modelCv: v.optional(v.picklist(cvRegistryModelIds, "Ce modèle de CV n’existe pas.")),
  content: openObject<Cv["content"]>(),
  render: openObject<Cv["render"]>(),
  layout: openObject<Cv["layout"]>(),
});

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

export const creationDates = () => ({ dateCreation: now(), dateModification: now() });

type Creation = {
  id: number;
  espaceId: number;
  kind: "cv" | "letter";
  requestId: string;
  recordId: number;
  digest: string;
};
const creations = collection<Creation>()("tasmioCreations", "id");

/**
 * A creation whose answer was lost comes again under the same `x-request-id`. With newer content it replaces what the
 * first one made; with the same it changes nothing, since the document may have been edited in the meantime.
 */
const creationOf = (own: Own, kind: Creation["kind"], requestId: unknown, body: unknown) => {
  const key = typeof requestId === "string" ? { kind, requestId } : null;
  const earlier = key && own(creations).where(key).at(-1);
  const digest = hash("sha256", JSON.stringify(body));
  return {
    earlierId: earlier?.recordId,
    isRepeat: earlier?.digest === digest,
    remember: (recordId: number) => key && own(creations).add({ ...key, recordId, digest }),
  };
};

/** The CVs, letters and job requests of a workspace, as their editors and the library read and write them. */
export const tasmioDocuments: Area = ({ get, post, put, remove }) => {
  get("/api/tasmio/liste-cv", mayUseTasmio, ({ own }) => own(savedCvs).all());

  get("/api/tasmio/mon_cv/:id", mayUseTasmio, ({ own, params }) => own(savedCvs).require(params.id, cvNotFound));

  post(
    "/api/tasmio/enregistrement_cv",
    mayUseTasmio,
    ({ own, body, request }) => {
      const { modelCv = defaultCvModelId, ...parts } = parseInput(cvInput, body);
      const { earlierId, isRepeat, remember } = creationOf(own, "cv", request.headers["x-request-id"], body);
      const earlier = own(savedCvs).get(earlierId);
      if (earlier && isRepeat) return earlier;
      const cv = earlier
        ? own(savedCvs).change(earlier.id, { modelCv, ...parts, dateModification: now() })
        : own(savedCvs).add({ modelCv, ...parts, ...creationDates() });
      remember(cv.id);
      return cv;
    },
    withPictures,
  );

  put(
    "/api/tasmio/modification_cv/:id",
    mayUseTasmio,
    ({ own, params, body }) => {
      const before = own(savedCvs).require(params.id, cvNotFound);
      const { modelCv = before.modelCv, ...parts } = parseInput(cvInput, body);
      return own(savedCvs).change(before.id, { modelCv, ...parts, dateModification: now() });
    },
    withPictures,
  );

  remove("/api/tasmio/suppression_cv/:id", mayUseTasmio, ({ own, params }) => {
    own(savedCvs).remove(own(savedCvs).require(params.id, cvNotFound).id);
  });

  get("/api/tasmio/documents", mayUseTasmio, ({ own }) => own(savedLetters).all());

  get("/api/tasmio/documents/:id", mayUseTasmio, ({ own, params }) =>
    own(savedLetters).require(params.id, documentNotFound),
  );

  post(
    "/api/tasmio/documents",
    mayUseTasmio,
    ({ own, body, request }) => {
      const input = parseInput(documentInput, body);
      const { earlierId, isRepeat, remember } = creationOf(own, "letter", request.headers["x-request-id"], body);
      const earlier = own(savedLetters).get(earlierId);
      if (earlier && isRepeat) return earlier;
      const letter = earlier
        ? own(savedLetters).change(earlier.documentId, { ...input, dateModification: now() })
        : own(savedLetters).add({ ...input, ...creationDates() });
      remember(letter.documentId);
      return letter;
    },
    withPictures,
  );

  put(
    "/api/tasmio/documents/:id",
    mayUseTasmio,
    ({ own, params, body }) => {
      const { documentId } = own(savedLetters).require(params.id, documentNotFound);
      return own(savedLetters).change(documentId, { ...parseInput(documentChanges, body), dateModification: now() });
    },
    withPictures,
  );

  remove("/api/tasmio/documents/:id", mayUseTasmio, ({ own, params }) => {
    own(savedLetters).remove(own(savedLetters).require(params.id, documentNotFound).documentId);
  });
};
