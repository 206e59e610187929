import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { mediathequeGroupes } from "@/modules/mediatheques/records/catalogue";
import { addPerson, addWork } from "./addWork";
import { people, type StoredWork } from "./works";

export type ReadWork = ReturnType<typeof parseWork>;

/** The parts of a text file of this folder. */
export const readParts = (name: string, separator: string) =>
  readFileSync(join(import.meta.dirname, name), "utf8")
    .trim()
    .split(separator);

/**
 * A file of invented works, one a paragraph:
 *
 *     Title = original title (language) = other title (language)
 *     groupe · year, or years of a series · genres · countries · company · channel of a series · minutes
 *     Person (role), with "Réalisation", "Musique" and "Création" for the crew
 *     Synopsis
 *     Saison 1 : title of an episode · title of the next one
 *
 * A work without people is one whose record the film database has still to complete.
 */
export const readWorks = (name: string, firstTmdbId: number) =>
  readParts(name, "\n\n").map((paragraph, index) => parseWork(paragraph, firstTmdbId + index));

const parseWork = (paragraph: string, tmdbId: number) => {
  const [names = "", facts = "", cast = "", synopsis = null, ...seasons] = paragraph.split("\n");
  const [titrePrincipal = "", ...others] = names.split(" = ");
  const [groupe, years = "", genres = "", countries = "", company = "", ...rest] = facts.split(" · ");
  const [network = null] = rest.slice(0, -1);
  const [first = "", last = first] = years.split("-");
  return {
    entityType: network ? ("serie" as const) : ("movie" as const),
    tmdbId,
    titrePrincipal,
    titles: others.map((name) => {
      const [, title = name, language = ""] = name.match(/^(.+) \((.+)\)$/) ?? [];
      return { title, language };
    }),
    groupe: v.parse(v.picklist(mediathequeGroupes), groupe),
    anneeSortie: Number(first),
    lastYear: Number(last),
    genres: genres.split(", "),
    countries: countries.split(", "),
    companies: [company],
    networks: network ? [network] : [],
    runtimeMinutes: Number.parseInt(rest.at(-1) ?? "", 10),
    cast: [...cast.matchAll(/([^,(][^(]*) \(([^)]+)\)/g)].map(([, name = "", role = ""]) => ({
      nom: name.trim(),
      role,
    })),
    synopsis,
    seasons,
  };
};

const crewDepartments: Record<string, string> = { Réalisation: "Directing", Musique: "Sound" };

/** Adds a work to the catalogue, with its people and its seasons. */
export const addReadWork = (store: Store, read: ReadWork, createdAt: string) => {
  const { cast, seasons, lastYear, ...facts } = read;
  const { entityType, tmdbId, titles, anneeSortie } = facts;
  const credits = cast.map(({ nom, role }) => {
    const { acteurId } = store(people).find({ nom }) ?? addPerson(store, { nom });
    return { acteurId, role, department: crewDepartments[role] ?? "Acting" };
  });
  const isSeries = entityType === "serie";
  const dayOfYear = 70 + ((tmdbId * 37) % 250);
  const work = addWork(store, {
    ...facts,
    titreOriginal: titles[0]?.title ?? null,
    aliases: titles.slice(1).map(({ title }) => title),
    credits: credits.filter(({ role }) => role !== "Création"),
    creators: credits.filter(({ role }) => role === "Création").map(({ acteurId }) => acteurId),
    releasedOn: calendarDay(anneeSortie, dayOfYear),
    endedOn: isSeries ? calendarDay(lastYear, 350) : null,
    seriesType: isSeries ? (lastYear === anneeSortie ? "Mini-série" : "Série") : null,
    hasTrailer: tmdbId % 3 === 0,
    enrichmentState: cast.length > 0 ? "complete" : "pending",
    createdAt,
    updatedAt: createdAt,
  });
  for (const [index, season] of seasons.entries()) addSeason(store, work, index + 1, season);
  return work;
};

const calendarDay = (year: number, dayOfYear: number) =>
  new Date(Date.UTC(year, 0, dayOfYear)).toISOString().slice(0, 10);

/** An episode a week, from September. */
const addSeason = (store: Store, serie: StoredWork, numeroSaison: number, line: string) => {
  const [titrePrincipal = "", episodes = ""] = line.split(" : ");
  const { entityId: parentSerieId, groupe, genres, countries, runtimeMinutes, createdAt, updatedAt } = serie;
  const anneeSortie = Number(serie.anneeSortie) + numeroSaison - 1;
  const airDate = (week: number) => calendarDay(anneeSortie, 250 + week * 7);
  const shared = { parentSerieId, numeroSaison, groupe, genres, countries, anneeSortie, createdAt, updatedAt };
  const season = addWork(store, { ...shared, entityType: "saison", titrePrincipal, releasedOn: airDate(0) });
  for (const [index, title] of episodes.split(" · ").entries())
    addWork(store, {
      ...shared,
      entityType: "episode",
      titrePrincipal: title,
      parentSaisonId: season.entityId,
      numeroEpisode: index + 1,
      releasedOn: airDate(index),
      runtimeMinutes,
      credits: serie.credits.slice(0, 2),
    });
};
