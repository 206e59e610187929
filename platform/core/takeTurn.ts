import type { RouteContext } from "./area";
import { Refusal } from "./refusal";
import type { UserCaller } from "./scopes";

export type Turn = {
  /** For whom the job is done: a person, by the id of their account, or a stranger, by their network address. */
  owner: number | string;
  /** A job that still waits leaves the line when this aborts. */
  signal: AbortSignal;
  /** It keeps next to nothing in memory: any number may wait. */
  isLight?: boolean;
  /** Called while the job waits, with its place in the line and the length of the line. */
  onPlace?: (place: number, length: number) => void;
};

const mostAtOnce = 3;
/** Of one owner, whatever their kind: what a job works on stays in memory until its turn. */
const mostWaiting = 10;

type Job = Omit<Turn, "signal"> & { line: string; isRunning: boolean; start: () => void };
let jobs: Job[] = [];

/**
 * Runs a few long jobs of one kind at once, and one for each owner: whoever sends many waits for their own. Throws a 429
 * when too many of theirs wait already.
 */
export const takeTurn = <Result>(
  kind: string,
  { owner, signal, isLight = false, onPlace }: Turn,
  run: () => Promise<Result>,
) => {
  signal.throwIfAborted();
  // Members never wait behind strangers.
  const job: Job = { owner, isLight, onPlace, line: `${kind} ${typeof owner}`, isRunning: false, start: () => {} };
  const isTheirs = (other: Job) => other.owner === owner;
  const waiting = jobs.filter((other) => isTheirs(other) && !other.isRunning && !other.isLight);
  if (!isLight && !mayStart(job) && waiting.length >= mostWaiting)
    throw new Refusal(
      429,
      "rateLimitExceeded",
      "Trop de vos demandes attendent déjà leur tour. Réessayez dans quelques minutes.",
    );

  const end = new Promise<Result>((resolve, reject) => {
    job.start = () => resolve(run());
    signal.onabort = () => reject(signal.reason);
  });
  jobs.push(job);
  moveOn();
  return end.finally(() => {
    // It would keep what the job worked on in memory.
    signal.onabort = null;
    const others = jobs.filter((other) => other !== job);
    jobs = [...others.filter((other) => !isTheirs(other)), ...others.filter(isTheirs)];
    moveOn();
  });
};

const mayStart = ({ line, owner }: Job) => {
  const running = jobs.filter((other) => other.isRunning && other.line === line);
  return running.length < mostAtOnce && running.every((other) => other.owner !== owner);
};

const moveOn = () => {
  for (const job of jobs) {
    if (job.isRunning || !mayStart(job)) continue;
    job.isRunning = true;
    job.start();
  }
  const waiting = jobs.filter(({ isRunning }) => !isRunning);
  for (const job of waiting) {
    const line = waiting.filter((other) => other.line === job.line);
    job.onPlace?.(line.indexOf(job) + 1, line.length);
  }
};

/** For the job of a request, which is given up once nobody waits for its answer. */
export const turnOf = ({
  utilisateur,
  request,
  reply,
}: Pick<RouteContext, "request" | "reply"> & Partial<UserCaller>): Turn => {
  const sender = new AbortController();
  reply.raw.on("close", () => sender.abort());
  return { owner: utilisateur?.utilisateurId ?? request.ip, signal: sender.signal };
};
