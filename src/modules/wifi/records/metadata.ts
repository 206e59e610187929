import * as v from "valibot";

/** Free data that travels with a record, empty when left out. */
export const metadataSchema = v.optional(v.record(v.string(), v.unknown()), () => ({}));
export type WifiMetadata = v.InferOutput<typeof metadataSchema>;
