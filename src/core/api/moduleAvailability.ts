import { type ModuleKey, moduleKeys } from "@/core/records/moduleKeys";
import { bridgeFetch } from "@/core/shell/bridgeFetch";
import { isPlainObject } from "@/core/values/isPlainObject";
import { errorIn } from "./transport/apiAnswer";
import { moduleOfApiPath } from "./transport/apiPath";
import { apiUrl } from "./transport/apiUrl";

export type ModuleAvailability = { kind: "unavailable" | "maintenance" | "network" };
type MarkKind = ModuleAvailability["kind"] | null;

/** Each module’s health endpoint; the marketplaces have no server of their own. */
export const moduleAvailabilityPaths: Partial<Record<ModuleKey, string>> = Object.fromEntries(
  moduleKeys.filter((key) => key !== "marketplaces").map((key) => [key, `/api/${key}/availability`]),
);

/** The modules that are down. A module without an entry is available. */
const marks = new Map<ModuleKey, ModuleAvailability>();
const listeners = new Set<() => void>();

export const getModuleAvailability = (moduleKey: ModuleKey) => marks.get(moduleKey) ?? null;

export const subscribeModuleAvailability = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

const mark = (moduleKey: ModuleKey, kind: MarkKind) => {
  if (kind === (marks.get(moduleKey)?.kind ?? null)) return;
  if (kind) marks.set(moduleKey, { kind });
  else marks.delete(moduleKey);
  for (const listener of listeners) listener();
};

/** The module’s state according to a response; `readBody` is called only when the status isn’t enough. */
const kindOfAnswer = async (status: number, readBody: () => Promise<unknown>): Promise<MarkKind> => {
  if (status === 503 && errorIn(await readBody().catch(() => null)).code === "moduleMaintenance") return "maintenance";
  return [502, 503, 504].includes(status) ? "unavailable" : null;
};

/** Every answer to a module's path shows whether the module works. */
export const noteModuleAnswer = async (path: string, status: number, readBody: () => Promise<unknown>) => {
  const moduleKey = moduleOfApiPath(path);
  if (moduleKey) mark(moduleKey, await kindOfAnswer(status, readBody));
};

export const noteModuleUnreachable = (path: string) => {
  const moduleKey = moduleOfApiPath(path);
  if (moduleKey) mark(moduleKey, "network");
};

/** Calls a module’s health endpoint and updates its state. */
export const probeModuleAvailability = async (moduleKey: ModuleKey) => {
  const path = moduleAvailabilityPaths[moduleKey];
  if (!path) return false;
  const kind = await probe(path).catch((): MarkKind => "network");
  mark(moduleKey, kind);
  return kind === null;
};

const probe = async (path: string): Promise<MarkKind> => {
  const answer = await bridgeFetch(apiUrl(path), { method: "GET", credentials: "omit", cache: "no-store" });
  const body: unknown = await answer.json().catch(() => null);
  const isAvailable =
    answer.ok && isPlainObject(body) && body.ok === true && isPlainObject(body.data) && body.data.available === true;
  return isAvailable ? null : ((await kindOfAnswer(answer.status, async () => body)) ?? "unavailable");
};
