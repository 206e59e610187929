import { findUnsavedWork, type PagePlace, pagePlaces, type UnsavedWork } from "./unsavedWork";

/** Gets where the work stands that would be lost, the page in use first. */
export type LeavingQuestion = (places: PagePlace[]) => Promise<boolean>;

let askToLeave: LeavingQuestion = async () => true;
let isAsking = false;

export const setLeavingQuestion = (ask: LeavingQuestion) => {
  askToLeave = ask;
};

/** For work that no page guards any more. */
export const mayLoseWork: LeavingQuestion = (places) => askToLeave(places);

/**
 * Runs what unmounts pages: at once when no unsaved work is lost with them, else once the person has agreed. While one
 * question stands, whatever else would lose work is refused.
 */
export const leavePages = (isLost: (work: UnsavedWork) => boolean, leave: () => void) => {
  const lost = findUnsavedWork(isLost);
  if (lost.length === 0) leave();
  else if (!isAsking) void leaveIfAgreed(lost, leave);
};

const leaveIfAgreed = async (lost: UnsavedWork[], leave: () => void) => {
  isAsking = true;
  try {
    const found = lost.map(({ page }) => page?.findPlace() ?? "sur cette page");
    if (!(await askToLeave(pagePlaces.filter((place) => found.includes(place))))) return;
  } finally {
    isAsking = false;
  }
  leave();
};
