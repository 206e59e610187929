import type { Lieu } from "@/core/records/lieu";

type Place = Pick<Lieu, "id" | "parentId" | "archiveLe">;

/** The places in which another one can stand: neither itself, nor those inside it, nor what is archived. */
export const possibleParents = <Found extends Place>(lieux: readonly Found[], editedId: number | null) => {
  const isInside = (lieu: Place) => {
    // Places that were put inside each other in the past end the way up as well.
    const passed = new Set<number>();
    for (let place: Place | undefined = lieu; place && !passed.has(place.id); ) {
      if (place.id === editedId) return true;
      passed.add(place.id);
      const { parentId }: Place = place;
      place = lieux.find(({ id }) => id === parentId);
    }
    return false;
  };
  return lieux.filter((lieu) => lieu.archiveLe === null && !isInside(lieu));
};
