import * as v from "valibot";
import { filledText, plainObject } from "./answers";
import { apiErrorCodes } from "./apiErrors";
import { jsonValue } from "./json";

// What stands around every answer of the platform: its data, or the only shape in which a failure may arrive.

export const successEnvelope = v.strictObject({ ok: v.literal(true), data: v.unknown() });

export const errorEnvelope = v.strictObject({
  error: v.strictObject({
    code: v.picklist(apiErrorCodes),
    message: filledText,
    details: jsonValue,
    fieldErrors: v.pipe(plainObject, v.record(v.string(), v.array(v.string()))),
    requestId: filledText,
  }),
});
export type ApiErrorBody = v.InferOutput<typeof errorEnvelope>["error"];
