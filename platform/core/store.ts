import { mkdirSync } from "node:fs";
import { dirname } from "node:path";
import Database from "libsql";

/** One kind of record: its name in the store and the member that holds its number. */
export type Collection<Stored, Id extends keyof Stored> = {
  readonly kind: string;
  readonly id: Id;
  /** Never set: it carries the records' type. */
  readonly record?: Stored;
};

/** `collection<Lieu>()("lieux", "lieuId")`: the records are typed, the id's name is found by itself. */
export const collection =
  <Stored extends object>() =>
  <Id extends keyof Stored & string>(kind: string, id: Id): Collection<Stored, Id> => ({ kind, id });

type Row = { id: number; json: string | null };

export type StoredFile = { type: string; content: Buffer };

export type Store = ReturnType<typeof openStore>;

/**
 * Every record of the platform as JSON in one table, numbered from 1 for each kind. A number never comes back: a
 * removed record leaves its row without content.
 */
export const openStore = (file: string) => {
  if (file !== ":memory:") mkdirSync(dirname(file), { recursive: true });
  const database = new Database(file);
  database.exec("CREATE TABLE IF NOT EXISTS records (kind TEXT, id INTEGER, json TEXT, PRIMARY KEY (kind, id))");
  database.exec("CREATE TABLE IF NOT EXISTS files (path TEXT PRIMARY KEY, type TEXT, content BLOB)");
  const selectAll = database.prepare("SELECT id, json FROM records WHERE kind = ? AND json IS NOT NULL ORDER BY id");
  const selectLastId = database.prepare("SELECT max(id) AS id FROM records WHERE kind = ?");
  const selectOne = database.prepare("SELECT id, json FROM records WHERE kind = ? AND id = ? AND json IS NOT NULL");
  const write = database.prepare("INSERT OR REPLACE INTO records (kind, id, json) VALUES (?, ?, ?)");
  const selectFile = database.prepare("SELECT type, content FROM files WHERE path = ?");
  const writeFile = database.prepare("INSERT OR REPLACE INTO files (path, type, content) VALUES (?, ?, ?)");

  const store = <Stored extends object, Id extends keyof Stored & string>({ kind, id }: Collection<Stored, Id>) => {
    type Match = Partial<Stored> | ((record: Stored) => boolean);

    const read = ({ json }: Row) => JSON.parse(json ?? "null") as Stored;
    const all = () => (selectAll.all(kind) as Row[]).map(read);
    const where = (match: Match) =>
      all().filter((record) =>
        typeof match === "function"
          ? match(record)
          : Object.entries(match).every(([key, value]) => record[key as keyof Stored] === value),
      );
    const find = (match: Match) => where(match)[0];
    const get = (number: number) => {
      const row = selectOne.get(kind, number) as Row | undefined;
      return row && read(row);
    };

    return {
      all,
      where,
      find,
      get,
      /** Keeps a new record, under the next number unless it brings its own. */
      add: (draft: Omit<Stored, Id> & Partial<Pick<Stored, Id>>) => {
        const number = Number(draft[id] ?? ((selectLastId.get(kind) as Row).id ?? 0) + 1);
        const record = { ...draft, [id]: number } as Stored;
        write.run(kind, number, JSON.stringify(record));
        return record;
      },
      change: (number: number, changes: Partial<Stored>) => {
        const record = get(number);
        if (!record) throw new Error(`No record ${number} in ${kind}`);
        const changed = { ...record, ...changes };
        write.run(kind, number, JSON.stringify(changed));
        return changed;
      },
      remove: (number: number) => void write.run(kind, number, null),
    };
  };

  return Object.assign(store, {
    /** Files stand beside the records under a path that the platform makes up, never one that a caller sends. */
    files: {
      get: (path: string) => selectFile.get(path) as StoredFile | undefined,
      put: (path: string, { type, content }: StoredFile) => void writeFile.run(path, type, content),
    },
    /** All of it or nothing of it is kept. */
    atomically: <Result>(work: () => Result): Result => {
      database.exec("BEGIN");
      try {
        const result = work();
        database.exec("COMMIT");
        return result;
      } catch (error) {
        database.exec("ROLLBACK");
        throw error;
      }
    },
    close: () => void database.close(),
  });
};
