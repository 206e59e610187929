import { mkdirSync } from "node:fs";
import { dirname } from "node:path";
import Database from "libsql";
import type { ApiErrorCode } from "@/core/records/apiErrors";
import { parseId } from "@/core/records/parseId";
import { orRefuse, Refusal } from "./refusal";

/** One kind of record: its name in the database and the field that holds its id. */
export type Collection<Stored, Id extends keyof Stored> = {
  readonly kind: string;
  readonly id: Id;
  /** Never set: it carries the records' type. */
  readonly record?: Stored;
};

/** `collection<Lieu>()("lieux", "lieuId")`: two calls, so that the id's field is inferred while the record is named. */
export const collection =
  <Stored extends object>() =>
  <Id extends keyof Stored & string>(kind: string, id: Id): Collection<Stored, Id> => ({ kind, id });

/** Makes `store(collection)` a compile error for records that belong to a workspace. */
type NotOfEspace<Stored, Id> = Id extends "espaceId"
  ? unknown
  : Stored extends { espaceId: number }
    ? "These records belong to a workspace: use own(collection)."
    : unknown;

/** Field values that must all be equal, or a predicate. */
export type Match<Stored> = Partial<Stored> | ((record: Stored) => boolean);

/** An id as a number, or as the text of a path or a query. */
export type RecordId = number | string | null | undefined;

export type StoredFile = { type: string; content: Buffer };

export type Store = ReturnType<typeof openStore>;

type Row = { id: number; json: string | null };
type Table = { records: Map<number, unknown>; lastId: number };

/**
 * All records as JSON in one SQLite table, with ids from 1 for each kind. An id is never reused: a removed record
 * leaves an empty row. Reads come from memory, and the records are frozen since all requests share them. A new store
 * can start with the contents of another data file, `copyOf`.
 */
export const openStore = (file: string, copyOf?: string) => {
  if (file !== ":memory:") mkdirSync(dirname(file), { recursive: true });
  const database = new Database(file);
  database.exec("CREATE TABLE IF NOT EXISTS records (kind TEXT, id INTEGER, json TEXT, PRIMARY KEY (kind, id))");
  database.exec("CREATE TABLE IF NOT EXISTS files (path TEXT PRIMARY KEY, type TEXT, content BLOB)");
  if (copyOf) copyContents(database, copyOf);
  const selectRows = database.prepare("SELECT id, json FROM records WHERE kind = ? ORDER BY id");
  const writeRow = database.prepare("INSERT OR REPLACE INTO records (kind, id, json) VALUES (?, ?, ?)");
  const selectFile = database.prepare("SELECT type, content FROM files WHERE path = ?");
  const writeFile = database.prepare("INSERT OR REPLACE INTO files (path, type, content) VALUES (?, ?, ?)");
  const deleteFile = database.prepare("DELETE FROM files WHERE path = ?");

  const cache = new Map<string, Table>();
  const { transaction, afterCommit, onRollback } = openTransactions(database);

  const tableOf = (kind: string) => {
    const cached = cache.get(kind);
    if (cached) return cached;
    const rows = selectRows.all(kind) as Row[];
    const records = new Map(rows.flatMap(({ id, json }) => (json === null ? [] : [[id, parseFrozen(json)] as const])));
    const table: Table = { records, lastId: rows.at(-1)?.id ?? 0 };
    cache.set(kind, table);
    return table;
  };

  const write = (kind: string, id: number, record: object | null) => {
    const table = tableOf(kind);
    const json = record && JSON.stringify(record);
    writeRow.run(kind, id, json);
    onRollback(() => cache.delete(kind));
    // A map keeps the order of insertion: an id below the last one has the table read again, in the order of ids.
    if (id < table.lastId && !table.records.has(id)) cache.delete(kind);
    else if (json === null) table.records.delete(id);
    else table.records.set(id, parseFrozen(json));
    table.lastId = Math.max(table.lastId, id);
  };

  /** The records of a collection that `isVisible` accepts. The others can't be read, changed or removed. */
  const view = <Stored extends object, Id extends keyof Stored & string>(
    { kind, id: idField }: Collection<Stored, Id>,
    isVisible: (record: Stored) => boolean = () => true,
  ) => {
    const records = () => tableOf(kind).records as Map<number, Stored>;
    const all = () => [...records().values()].filter(isVisible);
    const get = (id: RecordId) => {
      const record = records().get(typeof id === "number" ? id : (parseId(id) ?? 0));
      return record && isVisible(record) ? record : undefined;
    };
    const require = (id: RecordId, message = "Cet élément n’existe pas.", code?: ApiErrorCode) =>
      orRefuse(get(id), message, code);
    const save = (id: number, record: object) => {
      write(kind, id, { ...record, [idField]: id });
      return require(id);
    };

    return {
      all,
      where: (match: Match<Stored>) => all().filter(toPredicate(match)),
      find: (match: Match<Stored>) => all().find(toPredicate(match)),
      get,
      /** The record, or a 404 with this message. */
      require,
      /** Gives the record the next id, unless it brings one that is free. */
      add: (draft: Omit<Stored, Id> & Partial<Pick<Stored, Id>>) => {
        const id = Number(draft[idField] ?? tableOf(kind).lastId + 1);
        if (records().has(id)) throw new Error(`The id ${id} is in use in ${kind}`);
        return save(id, draft);
      },
      /** A field that is `undefined` stays as it is. */
      change: (id: number, changes: Partial<Stored>) => {
        const given = Object.entries(changes).filter(([, value]) => value !== undefined);
        return save(id, { ...require(id), ...Object.fromEntries(given) });
      },
      remove: (id: number) => {
        require(id);
        write(kind, id, null);
      },
    };
  };

  /** The records of a collection that belongs to no workspace. */
  const records = <Stored extends object, Id extends keyof Stored & string>(
    collection: Collection<Stored, Id> & NotOfEspace<Stored, Id>,
  ) => {
    const table = view<Stored, Id>(collection);
    return {
      ...table,
      /** Adds or replaces, in a collection whose id is another record's: one for each person, say. */
      put: (record: Stored) => {
        const id = Number(record[collection.id]);
        write(collection.kind, id, record);
        return table.require(id);
      },
    };
  };

  return Object.assign(records, {
    /** The records of all workspaces: for a person's own across their workspaces, and for what a secret link names. */
    acrossEspaces: view,
    /** Files are stored under a path that the platform generates, never one that a caller sends. */
    files: {
      get: (path: string) => selectFile.get(path) as StoredFile | undefined,
      put: (path: string, { type, content }: StoredFile) => void writeFile.run(path, type, content),
      remove: (path: string) => void deleteFile.run(path),
    },
    transaction,
    afterCommit,
    close: () => void database.close(),
  });
};

const copyContents = (database: Database.Database, file: string) => {
  database.prepare("ATTACH ? AS source").run(file);
  database.exec("INSERT INTO records SELECT * FROM source.records; INSERT INTO files SELECT * FROM source.files");
  database.exec("DETACH source");
};

const parseFrozen = (json: string): unknown => JSON.parse(json, (_key, value) => Object.freeze(value));

const toPredicate = <Stored extends object>(match: Match<Stored>) => {
  if (typeof match === "function") return match;
  const fields = Object.keys(match) as (keyof Stored)[];
  return (record: Stored) => fields.every((field) => record[field] === match[field]);
};

type Callback = () => void;

const openTransactions = (database: Database.Database) => {
  /** The open transactions, the innermost last. */
  const stack: { commits: Callback[]; rollbacks: Callback[] }[] = [];

  /** Runs once the outermost transaction has committed, at once outside of any; never after a rollback. */
  const afterCommit = (callback: Callback) => {
    const current = stack.at(-1);
    if (current) current.commits.push(callback);
    else callback();
  };
  const onRollback = (callback: Callback) => void stack.at(-1)?.rollbacks.push(callback);

  const commit = () => {
    database.exec("RELEASE work");
    const { commits = [], rollbacks = [] } = stack.pop() ?? {};
    rollbacks.forEach(onRollback);
    commits.forEach(afterCommit);
  };
  const rollBack = () => {
    for (const undo of stack.pop()?.rollbacks ?? []) undo();
    // SQLite has rolled back by itself after some errors, a full disk for one.
    if (database.inTransaction) database.exec("ROLLBACK TO work; RELEASE work");
  };

  /** Keeps all writes of `work` or, when it throws, none. Transactions nest. */
  const transaction = <Result>(work: () => Result): Result => {
    database.exec("SAVEPOINT work");
    const depth = stack.push({ commits: [], rollbacks: [] });
    try {
      const result = work();
      if (result instanceof Promise) {
        result.catch(console.error);
        throw new Error("A transaction can't wait for a promise: other requests would write inside it.");
      }
      commit();
      return result;
    } catch (error) {
      if (error instanceof Refusal && error.keepsWrites) commit();
      throw error;
    } finally {
      if (stack.length === depth) rollBack();
    }
  };

  return { transaction, afterCommit, onRollback };
};
