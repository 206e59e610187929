import { choice } from "@platform/core/http/inputs";
import { invalidField, Refusal } from "@platform/core/refusal";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { foldText } from "../../business/import/checkSheet";

// What types and categories share.

type Classification = { id: number; name: string; code: string; order: number; isDefault: boolean };

const listQuery = v.object({ active: v.optional(choice(["true", "false"])) });

/** All rows, or those that `?active=` asks for, in their display order and then by name. */
export const listInOrder = <Row extends Classification>(
  rows: Row[],
  query: unknown,
  isActive: (row: Row) => boolean,
) => {
  const { active } = parseInput(listQuery, query);
  return rows
    .filter((row) => active === undefined || String(isActive(row)) === active)
    .sort((one, other) => one.order - other.order || one.name.localeCompare(other.name, "fr"));
};

/** A code is optional. `ownId` is the record that is being changed. */
export const requireFreeCode = (rows: Classification[], code: string, message: string, ownId?: number) => {
  if (code && rows.some((row) => row.id !== ownId && foldText(row.code) === foldText(code)))
    throw invalidField("code", message);
};

export const refuseSystemRow = <Row extends Classification>(row: Row, message: string) => {
  if (row.isDefault) throw new Refusal(409, "invalidState", message);
  return row;
};

/** The last segment of each route that switches a record, and the state that it leaves. */
export const activations = [
  ["deactivate", false],
  ["reactivate", true],
] as const;
