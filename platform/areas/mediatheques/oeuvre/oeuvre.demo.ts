/*
 * Gives the demonstration its opinions and its second posters. Ratings and reviews go through the
 * same functions as those of real users, so moderation and the rule of one opinion per person
 * apply here too. The works must already be in the store, since they are looked up by title.
 */
import type { DemoData } from "@platform/core/area";
import { type DemoPerson, demo } from "@platform/core/demo";
import { daysAgo } from "@platform/core/time";
import { pictures } from "../catalogue/pictures";
import { works } from "../catalogue/works";
import { rateWork, reviewWork } from "./feedback";

/** The oldest first. */
const opinions: [title: string, person: DemoPerson, rating: number, review?: string][] = [
  ["Port-Galet", "mamy", 4, "On se croirait sur le port un matin de pluie. La deuxième saison traîne un peu."],
  ["Port-Galet", "noro", 5, "Jeanne Morvec ne sourit qu’une fois en trois saisons, et on attend ce moment."],
  ["Trois Grand-mères et un taxi-brousse", "noro", 5, "Toute la famille a ri, y compris ma grand-mère."],
  ["Trois Grand-mères et un taxi-brousse", "tiana", 4],
  ["Le Phare d’Ambolimena", "tiana", 4, "Très lent, très beau.\nÀ voir le soir, sans téléphone."],
  [
    "Le Phare d’Ambolimena",
    "mamy",
    5,
    "La mer est filmée comme un personnage. J’ai pensé à mon père, qui était pêcheur.",
  ],
  ["Le Phare d’Ambolimena", "noro", 4],
];

/** What people think of some works, and the posters that films had under their original titles. */
export const oeuvreDemo: DemoData = (store) => {
  opinions.forEach(([title, person, rating, review], index) => {
    const work = store(works).find({ titrePrincipal: title });
    // A title that was changed in the catalogue but not in the list above stops the loading,
    // instead of leaving out an opinion unnoticed.
    if (!work) throw new Error(`No work ${title}`);
    const opinion = { workId: work.entityId, utilisateurId: demo[person] };
    rateWork(store, opinion, rating);
    // Dates are three days apart by position: with seven opinions, the first is 21 days old and
    // the sixth 6. Writing them oldest first makes the review ids follow the dates, on which the
    // paging of feedback depends.
    if (review) reviewWork(store, opinion, review, daysAgo(3 * (opinions.length - index)));
  });
  for (const { entityId, entityType, titreOriginal, anneeSortie, genres } of store(works).all())
    if (entityType === "movie" && titreOriginal) {
      const poster = { kind: "poster", title: titreOriginal, caption: String(anneeSortie), genres } as const;
      // This sets the whole list, so any other poster ids the film had are replaced.
      store(works).change(entityId, { otherPosterIds: [store(pictures).add(poster).pictureId] });
    }
};
