/**
 * Keeps values by key in a single IndexedDB object store. Each operation opens the database, runs
 * one request in its own transaction and closes the connection again, so no connection is shared
 * between calls. A read followed by a write is therefore two transactions, and another tab may
 * write in between.
 */
const storeName = "values";

const openDatabase = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    // The upgrade handler runs only for a new database or a higher version, so another object
    // store needs this number raised.
    const opening = indexedDB.open("brevantil-browser-task-state", 1);
    opening.onupgradeneeded = () => {
      if (!opening.result.objectStoreNames.contains(storeName)) opening.result.createObjectStore(storeName);
    };
    opening.onblocked = () => reject(new Error("IndexedDB est bloqué par un autre onglet."));
    opening.onerror = () => reject(opening.error ?? new Error("Ouverture IndexedDB impossible."));
    opening.onsuccess = () => {
      // Closes this connection when another tab wants to upgrade or delete the database, which it
      // would otherwise block.
      opening.result.onversionchange = () => opening.result.close();
      resolve(opening.result);
    };
  });

const transact = async <Result>(mode: IDBTransactionMode, ask: (store: IDBObjectStore) => IDBRequest<Result>) => {
  const database = await openDatabase();
  return new Promise<Result>((resolve, reject) => {
    const transaction = database.transaction(storeName, mode);
    // The request must be made at once inside ask: a transaction with nothing pending commits by
    // itself.
    const request = ask(transaction.objectStore(storeName));
    // Waits for the transaction and not just the request, because a request that succeeded can
    // still be undone by an abort.
    transaction.oncomplete = () => resolve(request.result);
    transaction.onerror = () => reject(request.error ?? new Error("Transaction IndexedDB échouée."));
    transaction.onabort = () => reject(transaction.error ?? new Error("Transaction IndexedDB annulée."));
  }).finally(() => database.close());
};

/** Values of a running task that must survive a reload and are too large for local storage. */
export const taskStore = {
  // IndexedDB keys may also be numbers or dates; as strings they can be searched by prefix and
  // ending.
  keys: async () => (await transact("readonly", (store) => store.getAllKeys())).map(String),
  // Resolves to undefined for a missing key, which cvImportStorage relies on for its background
  // default.
  read: (key: string) => transact<unknown>("readonly", (store) => store.get(key)),
  write: (key: string, value: unknown) => transact("readwrite", (store) => store.put(value, key)),
  remove: (key: string) => transact("readwrite", (store) => store.delete(key)),
};
