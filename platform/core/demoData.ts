import type { DemoData } from "./area";
import { collection, type Store } from "./store";

/** Raise it when stored records change their shape, or when demo data that files already hold changes. */
const dataVersion = "version 12";

/** What a data file has received: its version, and the name of each `DemoData`. */
const applied = collection<{ demoFillId: number; name: string }>()("demoFills", "demoFillId");

export class OutdatedDataError extends Error {
  constructor(cause?: unknown) {
    super("Le fichier de données vient d’une autre version de Brevantil et ne peut pas être mis à jour.", { cause });
  }
}

/** Adds the demo data that the file doesn't hold yet, so that an older file gets that of new areas. */
export const addDemoData = (store: Store, demoData: DemoData[]) => {
  const names = demoData.map(({ name }) => name);
  if (new Set(["", ...names]).size <= names.length) throw new Error("Each DemoData needs a name of its own.");

  const isNewFile = store(applied).all().length === 0;
  if (!isNewFile && !store(applied).find({ name: dataVersion })) throw new OutdatedDataError();
  try {
    store.transaction(() => {
      if (isNewFile) store(applied).add({ name: dataVersion });
      for (const add of demoData.filter(({ name }) => !store(applied).find({ name }))) {
        add(store);
        store(applied).add({ name: add.name });
      }
    });
  } catch (error) {
    // New demo data can need a record that has been changed or removed since.
    throw isNewFile ? error : new OutdatedDataError(error);
  }
};
