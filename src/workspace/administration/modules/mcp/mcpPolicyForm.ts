import * as v from "valibot";
import { type EspaceMcpPolicy, espaceMcpPolicySchema } from "@/core/records/espaceInputs";

export const mcpKey = ["workspace-mcp"];

/** The identifiers that somebody typed one a line, each of them once. */
export const readClientIds = (text: string) => [
  ...new Set(
    text
      .split(/\r?\n/)
      .map((line) => line.trim())
      .filter(Boolean),
  ),
];

/** The policy as its form holds it: client ids as a text, and a switch for limiting the clients. */
export const policyFormSchema = v.pipe(
  v.object({
    enabled: v.boolean(),
    allowSensitive: v.boolean(),
    isLimited: v.boolean(),
    allowedClientIds: v.string(),
    maxGrantDays: v.number(),
    userReadsPerMinute: v.number(),
    spaceReadsPerMinute: v.number(),
  }),
  v.transform(({ isLimited, allowedClientIds, ...policy }) => ({
    ...policy,
    allowedClientIds: isLimited ? readClientIds(allowedClientIds) : null,
  })),
  espaceMcpPolicySchema,
);

export const policyFormValues = (policy: EspaceMcpPolicy): v.InferInput<typeof policyFormSchema> => ({
  ...policy,
  isLimited: policy.allowedClientIds !== null,
  allowedClientIds: policy.allowedClientIds?.join("\n") ?? "",
});
