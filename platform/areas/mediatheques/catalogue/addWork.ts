/*
 * Stores works and people along with the pictures drawn for them, and fills in defaults for the
 * fields a caller leaves out. The pictures are added first, because the new record holds their
 * ids.
 */
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { CatalogueReference, MediathequeGroupe } from "@/modules/mediatheques/records/catalogue";
import { pictures } from "./pictures";
import { people, type StoredPerson, type StoredWork, works } from "./works";

type NewWork = Partial<StoredWork> &
  Pick<CatalogueReference, "entityType"> & { titrePrincipal: string; groupe: MediathequeGroupe };

/** Adds a work with its drawn pictures; one whose record is incomplete has none yet. */
export const addWork = (store: Store, work: NewWork) => {
  const { entityType, titrePrincipal: title, anneeSortie = null, genres = [], enrichmentState = "complete" } = work;
  const isComplete = enrichmentState === "complete";
  const parent = store(works).get(work.parentSerieId);
  // With a parent series, a poster shows the series' title and has the work's own title as its
  // caption. Without one, the caption is the year, or empty when the year is unknown.
  const draw = (kind: "poster" | "scene") =>
    store(pictures).add({
      kind,
      // The poster of a season bears the name of its series.
      title: kind === "poster" && parent ? parent.titrePrincipal : title,
      caption: parent ? title : String(anneeSortie ?? ""),
      genres,
    }).pictureId;
  // The caller's fields are spread last and replace the defaults, pictureId included. A work with
  // a parent gets no backdrop of its own.
  return store(works).add({
    tmdbId: null,
    titreOriginal: null,
    anneeSortie,
    parentSerieId: null,
    parentSaisonId: null,
    numeroSaison: null,
    numeroEpisode: null,
    aliases: [],
    enrichmentState,
    pictureId: isComplete ? draw(entityType === "episode" ? "scene" : "poster") : null,
    backdropId: isComplete && !parent ? draw("scene") : null,
    synopsis: null,
    genres,
    companies: [],
    countries: [],
    networks: [],
    credits: [],
    creators: [],
    releasedOn: null,
    endedOn: null,
    runtimeMinutes: null,
    seriesType: null,
    titles: [],
    hasTrailer: false,
    createdAt: now(),
    updatedAt: now(),
    ...work,
  });
};

/**
 * A portrait is added to the store even if the caller passes a pictureId, which then takes the
 * place of the new one.
 */
export const addPerson = (store: Store, person: Partial<StoredPerson> & Pick<StoredPerson, "nom">) =>
  store(people).add({
    dateNaissance: null,
    biographie: null,
    pictureId: store(pictures).add({ kind: "portrait", title: person.nom, caption: "", genres: [] }).pictureId,
    ...person,
  });
