import type { DemoData } from "@platform/core/area";
import { daysAgo } from "@platform/core/time";
import { addPerson } from "./addWork";
import { addReadWork, readParts, readWorks } from "./readWorks";
import { inventedTmdbIds } from "./simulatedFilmDatabase";

/** The people and the works of two files. The first work of the file is the latest addition. */
export const catalogueDemo: DemoData = (store) => {
  for (const person of readParts("demoPeople.txt", "\n")) {
    const [nom = "", dateNaissance = null, biographie = null] = person.split(" · ");
    addPerson(store, { nom, dateNaissance, biographie });
  }
  for (const [index, work] of readWorks("demoWorks.txt", inventedTmdbIds).entries())
    addReadWork(store, work, daysAgo(2 + index * 3));
};
