import { describe, expect, test } from "vitest";
import { espaceMcpPolicySchema } from "./espaceInputs";
import { parseInput } from "./inputs";
import { parseMcpAuditPage, parseMcpPublicCatalogue } from "./mcp";

const tool = { name: "crm_list", description: "Lire les contacts", classification: "standard" };
const catalogueWith = (provider: object, changes = {}) => ({
  resourceUrl: "https://mcp.brevantil.test",
  providers: [{ provider, label: "Service", tools: [{ ...tool, ...changes }] }],
});
const crm = { kind: "module", code: "crm" };
const entry = (id: string) => ({
  id,
  clientName: null,
  espaceName: null,
  toolName: null,
  action: "tool_read",
  result: "allowed",
  createdAt: "2026-01-01T08:00:00.000Z",
});
const auditPage = (count: number, id = "1", changes = {}) => ({
  items: Array.from({ length: count }, () => ({ ...entry(id), ...changes })),
  nextCursor: null,
});
const policy = {
  enabled: true,
  allowSensitive: false,
  allowedClientIds: null,
  maxGrantDays: 30,
  userReadsPerMinute: 60,
  spaceReadsPerMinute: 10_000,
};

describe("the catalogue of what assistants can read", () => {
  test("takes modules and the platform’s own services", () => {
    for (const provider of [crm, { kind: "platform", code: "compte" }])
      expect(parseMcpPublicCatalogue(catalogueWith(provider, { resource: true })).providers).toHaveLength(1);
  });

  test.each([
    [catalogueWith({ kind: "platform", code: "crm" }), "Platform provider namespace must not shadow a module."],
    [catalogueWith({ kind: "module", code: "mcp" }), "data.providers[0].provider.code"],
    [catalogueWith(crm, { resource: false }), "data.providers[0].tools[0].resource"],
    [catalogueWith(crm, { secret: true }), "data.providers[0].tools[0]"],
    [{ ...catalogueWith(crm), resourceUrl: "/mcp" }, "data.resourceUrl"],
  ])("refuses a wrong one: %j", (catalogue, message) =>
    expect(() => parseMcpPublicCatalogue(catalogue)).toThrow(message),
  );
});

describe("a page of the access history", () => {
  test("holds 25 entries with the greatest number that the platform counts to", () => {
    expect(parseMcpAuditPage(auditPage(25, "9223372036854775807")).items).toHaveLength(25);
  });

  test.each([
    ["26 entries", auditPage(26)],
    ["number 0", auditPage(1, "0")],
    ["a leading zero", auditPage(1, "01")],
    ["a number past the greatest", auditPage(1, "9223372036854775808")],
    ["a time without its zone", auditPage(1, "1", { createdAt: "2026-01-01T08:00:00" })],
  ])("is refused with %s", (_what, page) => expect(() => parseMcpAuditPage(page)).toThrow());
});

describe("a workspace’s policy", () => {
  test("travels with trimmed client ids", () => {
    expect(parseInput(espaceMcpPolicySchema, { ...policy, allowedClientIds: [" a ", "b"] }).allowedClientIds).toEqual([
      "a",
      "b",
    ]);
    expect(parseInput(espaceMcpPolicySchema, { ...policy, allowedClientIds: [] }).allowedClientIds).toEqual([]);
  });

  test.each([
    { allowedClientIds: [" a ", "a"] },
    { maxGrantDays: 0 },
    { maxGrantDays: 366 },
    { maxGrantDays: 1.5 },
    { spaceReadsPerMinute: 10_001 },
  ])("is refused with %j", (changes) =>
    expect(() => parseInput(espaceMcpPolicySchema, { ...policy, ...changes })).toThrow(),
  );
});
