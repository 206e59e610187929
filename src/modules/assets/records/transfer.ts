/*
 * Describes an asset's move to another member or place, as recorded and as entered. The input
 * names its destinations by id, while the record shows places by name and members by email.
 */
import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import { optionalDateField, textField } from "./fields";

export type AssetTransfer = {
  id: number;
  fromLocationName: string | null;
  toLocationName: string | null;
  fromOwnerEmail: string | null;
  toOwnerEmail: string | null;
  transferDate: string;
  note: string | null;
};

/** An empty field is left out of the request. */
const givenId = v.pipe(
  v.nullish(recordId()),
  v.transform((id) => id ?? undefined),
);

/**
 * A missing date becomes "", not null.
 */
export const assetTransferSchema = v.object({
  toOwnerId: givenId,
  toLocationId: givenId,
  transferDate: optionalDateField,
  note: textField(2000),
});
export type AssetTransferInput = v.InferOutput<typeof assetTransferSchema>;
