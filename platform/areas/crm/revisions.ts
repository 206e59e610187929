import { Refusal } from "@platform/core/refusal";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { revision } from "@/modules/crm/records/fields";

export const firstRevision = "1";

const changeSchema = v.object({ revision });

/** The revision to store with a change. Refuses a body that was filled in from an older state of the record. */
export const nextRevision = (record: { revision: string }, body: unknown) => {
  if (parseInput(changeSchema, body).revision !== record.revision)
    throw new Refusal(
      409,
      "concurrentUpdate",
      "Quelqu’un a modifié ces informations entre-temps. Rechargez-les avant d’enregistrer de nouveau.",
    );
  return revisionAfter(record);
};

/** For a change that the platform makes by itself. */
export const revisionAfter = (record: { revision: string }) => String(Number(record.revision) + 1);
