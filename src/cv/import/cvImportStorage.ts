/*
 * Keeps an import on the device so that a reload can take it up again. The small state is stored
 * as JSON in the preferences, while the result and the background flag go to taskStore. Both
 * halves use keys made from the owner's kind and scope, and read joins them once the stored
 * workspace matches. The state is checked against the schema when written and when read, and a
 * stored state that doesn't match counts as none.
 */
import * as v from "valibot";
import { readPreference, writePreference } from "@/core/shell/preferences";
import { type CvImportKind, cvImportLanguages, cvImportStages, parseCvImportResult } from "../records/cvImport";
import { percentage } from "../records/cvImportJob";
import { taskStore } from "./taskStore";

/**
 * removeFiles finds old entries by this prefix, and keyOf builds on it. Changing it would leave
 * everything already stored out of reach.
 */
const prefix = "brevantil:tasmio-import:";

const text = v.nullable(v.string());
/**
 * The finite check refuses Infinity at writing time; JSON.stringify would silently turn it into
 * null.
 */
const number = v.nullable(v.pipe(v.number(), v.finite()));

/**
 * v.object drops keys it doesn't name, so a whole CvImport can be parsed through it and comes out
 * without file, result or phase. A required field added here makes states stored earlier fail the
 * check and read as none.
 */
const cvImportState = v.object({
  importId: text,
  lang: v.picklist(cvImportLanguages),
  fileName: text,
  /** The current activity, as a sentence; `stageMessages` is the log of them. */
  stage: text,
  stageMessages: v.array(v.string()),
  importStage: v.nullable(v.picklist(cvImportStages)),
  progress: percentage,
  queuePosition: number,
  queueTotal: number,
  startedAt: number,
  savingDocument: v.boolean(),
  /** Decides what the retry does. */
  failureKind: v.nullable(v.picklist(["upload", "job", "synchronization", "finalization"])),
  error: text,
});

/** The part of an import that survives a reload. The file never does. */
export type CvImportState = v.InferOutput<typeof cvImportState>;

export type CvImportOwner = {
  kind: CvImportKind;
  /** "user-12" or "anonymous". */
  scope: string;
  /** Null on the public road. */
  espaceId: number | null;
};

/** What the device keeps of one person's import of one kind. The keys are the same in all their workspaces. */
export const openCvImportStorage = ({ kind, scope, espaceId }: CvImportOwner) => {
  // For example "brevantil:tasmio-import:cv:user-12:v2:state". The workspace isn't part of the
  // key, so a person has one slot per kind, and a write from one workspace replaces what another
  // one left.
  const keyOf = (part: "state" | "result" | "background") => `${prefix}${kind}:${scope}:v2:${part}`;
  const stamp = { version: 2, scope, kind };
  // The literals repeat what the key says, so an entry of another version, person or kind is
  // refused. An entry without espaceId is taken to belong to the workspace that is open now.
  const storedState = v.object({
    ...cvImportState.entries,
    version: v.literal(stamp.version),
    scope: v.literal(scope),
    kind: v.literal(kind),
    espaceId: v.optional(number, espaceId),
  });

  const readState = () => {
    const json = v.safeParse(v.pipe(v.string(), v.parseJson()), readPreference(keyOf("state")));
    if (!json.success) writePreference(keyOf("state"), null);
    // Valid JSON that fails the schema gives null but stays stored; only text that can't be parsed
    // is cleared above.
    return v.parse(v.fallback(v.nullable(storedState), null), json.output);
  };

  // A missing or invalid result, or one of another kind, gives null. The store is read outside the
  // try, so an IndexedDB failure still rejects.
  const readResult = async () => {
    const stored = await taskStore.read(keyOf("result"));
    try {
      const result = parseCvImportResult(stored);
      return result.kind === kind ? result : null;
    } catch {
      return null;
    }
  };

  /** Earlier versions kept the file itself. */
  const removeFiles = async () => {
    // The prefix ends before the kind and scope, so this clears the files of every owner on the
    // device. Keys ending in ":result" or ":background" stay.
    const files = (await taskStore.keys()).filter((key) => key.startsWith(prefix) && key.endsWith(":file"));
    await Promise.all(files.map(taskStore.remove));
  };

  return {
    holdsOtherEspace: () => {
      const stored = readState();
      return stored !== null && stored.espaceId !== espaceId;
    },

    /** Null when nothing is kept for this workspace. */
    read: async () => {
      await removeFiles();
      const stored = readState();
      if (!stored || stored.espaceId !== espaceId) return null;
      // The default covers only undefined, which is what the store gives for a missing key. A
      // stored null would reach the check below and throw.
      const [result, isInBackground = false] = await Promise.all([readResult(), taskStore.read(keyOf("background"))]);
      if (typeof isInBackground !== "boolean") throw new Error("État d’arrière-plan TASMIO invalide.");
      // The second parse strips version, scope, kind and espaceId, which belong to the stored
      // entry and not to the import.
      return { state: v.parse(cvImportState, stored), result, isInBackground };
    },

    writeState: (state: CvImportState) => {
      // A state with no file, id or stage removes the entry, so a language choice alone isn't
      // kept.
      const isEmpty = state.fileName === null && state.importId === null && state.stage === null;
      const stored = { ...stamp, espaceId, ...v.parse(cvImportState, state) };
      writePreference(keyOf("state"), isEmpty ? null : JSON.stringify(stored));
    },
    removeState: () => writePreference(keyOf("state"), null),
    write: (part: "result" | "background", value: unknown) => taskStore.write(keyOf(part), value),
    removeTaskValues: () => Promise.all([keyOf("result"), keyOf("background")].map(taskStore.remove)),
  };
};

export type StoredCvImport = NonNullable<Awaited<ReturnType<ReturnType<typeof openCvImportStorage>["read"]>>>;
