import { findUnsavedWork, type PagePlace, pagePlaces, type UnsavedWork } from "./unsavedWork";

/** Gets where the work stands that would be lost, the page in use first. Once `signal` aborts, the answer is no. */
export type LeavingQuestion = (places: PagePlace[], signal?: AbortSignal) => Promise<boolean>;

let askToLeave: LeavingQuestion = async () => true;
let question: AbortController | null = null;
/** What the last question was about, as far as pages hold it. */
let askedAbout: UnsavedWork[] = [];
let areKept = false;

export const setLeavingQuestion = (ask: LeavingQuestion) => {
  askToLeave = ask;
};

const isAllSaved = () => askedAbout.length > 0 && !askedAbout.some(({ hasChanges }) => hasChanges());

/** Asks about work that no page guards, too. While one question stands, whatever else would lose work is refused. */
export const mayLoseWork = async (places: PagePlace[], lost: UnsavedWork[] = []) => {
  if (question) return false;
  question = new AbortController();
  const { signal } = question;
  askedAbout = lost;
  try {
    // It ends by itself once all is saved. “Rester” is an answer, whatever was saved meanwhile.
    return (await askToLeave(places, signal)) || (signal.aborted && isAllSaved());
  } finally {
    question = null;
  }
};

/** For a page that takes a new address, and stays as it is. */
export const keepPages = (navigate: () => void) => {
  areKept = true;
  try {
    navigate();
  } finally {
    areKept = false;
  }
};

/** Runs what unmounts pages: at once when no unsaved work is lost with them, else once the person has agreed. */
export const leavePages = (isLost: (work: UnsavedWork) => boolean, leave: () => void) => {
  const lost = findUnsavedWork(isLost);
  if (areKept) leave();
  else if (lost.length === 0) {
    dropLeavingQuestion();
    leave();
  } else void leaveIfAgreed(lost, leave);
};

/** For a page that was saved meanwhile, and leads on by itself. */
export const dropLeavingQuestion = () => question?.abort();

/** After a write: what it has saved is lost no more. */
export const recheckLeavingQuestion = () => {
  if (isAllSaved()) dropLeavingQuestion();
};

let stay = () => {};

/** An action that leads on ends with it: it stays pending until its page is gone, or the person decides to stay. */
export const untilPageIsLeft = () =>
  new Promise<void>((resolve) => {
    stay = resolve;
  });

const leaveIfAgreed = async (lost: UnsavedWork[], leave: () => void) => {
  const found = lost.map(({ page }) => page?.findPlace() ?? "sur cette page");
  const places = pagePlaces.filter((place) => found.includes(place));
  if (await mayLoseWork(places, lost)) leave();
  else stay();
};
