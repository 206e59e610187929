import { invalidField, Refusal } from "@platform/core/refusal";
import type { GenericSchema } from "valibot";
import { InputError } from "@/core/records/apiErrors";
import { parseInput } from "@/core/records/inputs";

// A definition is typed as JSON, so no field can show its error: the sentence says where the fault is.

const locate = (path: string, message: string) => `${path.replace(/\.(\d+)/g, "[$1]")} : ${message}`;

export const invalidAt = (path: string, message: string) => invalidField(path, locate(path, message));

export const parseDefinition = <Schema extends GenericSchema>(schema: Schema, body: unknown) => {
  try {
    return parseInput(schema, body);
  } catch (error) {
    if (!(error instanceof InputError)) throw error;
    const { fieldErrors } = error;
    const faults = Object.entries(fieldErrors).map(([path, messages]) => locate(path, messages.join(" ")));
    throw new Refusal(400, "invalidPayload", faults.slice(0, 3).join(" "), { fieldErrors });
  }
};
