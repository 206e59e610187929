import type { Store } from "@platform/core/store";
import { type StoredWork, works } from "../catalogue/works";

export type VideoFile = {
  work: StoredWork;
  /** The folder of a series; null for a film. */
  folder: string | null;
  name: string;
  sizeBytes: number;
};

/**
 * The files of some works on a library's computer. Those of a series are its episodes, as far as they are among the
 * works; a series without any is one file.
 */
export const videoFilesOf = (store: Store, workIds: readonly number[]): VideoFile[] => {
  const held = workIds.flatMap((id) => store(works).get(id) ?? []);
  const inSeries = new Set(held.filter(({ entityType }) => entityType === "episode").map((work) => work.parentSerieId));
  return held
    .filter(
      ({ entityType, entityId }) => entityType !== "saison" && !(entityType === "serie" && inSeries.has(entityId)),
    )
    .map((work) => {
      const { entityType, parentSerieId, titrePrincipal, anneeSortie } = work;
      const series = entityType === "serie" ? work : store(works).get(parentSerieId);
      const year = anneeSortie ? ` (${anneeSortie})` : "";
      const name = entityType === "episode" ? episodeName(work, series) : `${titrePrincipal}${year}`;
      return {
        work,
        folder: series ? fileName(series.titrePrincipal) : null,
        name: `${fileName(name)}.mkv`,
        sizeBytes: sizeOf(work),
      };
    });
};

const twoDigits = (value: number | null) => String(value ?? 0).padStart(2, "0");

const episodeName = ({ numeroSaison, numeroEpisode, titrePrincipal }: StoredWork, series?: StoredWork) =>
  `${series?.titrePrincipal ?? titrePrincipal} S${twoDigits(numeroSaison)}E${twoDigits(numeroEpisode)}`;

/** Without the characters that Windows refuses. */
const fileName = (text: string) => text.replace(/[<>:"/\\|?*]/g, "-");

const usualMinutes = 90;
const bytesPerMinute = 5 * 1024 ** 2;

/** The id makes the sizes of equally long works differ. */
const sizeOf = ({ runtimeMinutes, entityId }: StoredWork) =>
  (runtimeMinutes ?? usualMinutes) * bytesPerMinute + entityId * 4096;
