/*
 * Checks which workspace becomes the active one for given memberships, remembered id and host, and
 * which ones a person may select by hand. The functions run directly on made memberships, without
 * React or a server. Workspace 12 appears both active and suspended, so the same id shows what the
 * member status changes.
 */
import { membershipOf } from "@tests/helpers/components/testEspaces";
import { describe, expect, test } from "vitest";
import type { EspaceMembership } from "../records/espace";
import { chooseEspace, requireSelectable } from "./chooseEspace";

const suspended12 = membershipOf(12, "suspended");
const both = [membershipOf(12), membershipOf(14)];

/**
 * Reduces the choice to an id and a status that a table row can state. The path lies outside the
 * readers' catalogue, so a host without an active membership would throw here.
 */
const choose = (espaces: EspaceMembership[], remembered: number | null, tenantSubdomain: string | null = null) => {
  const { espace, selectionStatus } = chooseEspace(espaces, {
    tenantSubdomain,
    pathname: "/espace/crm",
    readRemembered: () => remembered,
  });
  return [espace?.espaceId, selectionStatus];
};

// The id is undefined where `espace` is null. A single active membership wins over the remembered
// id: with 12 suspended but remembered and 14 active, the answer is 14.
test.each<[string, EspaceMembership[], number | null, string | null, [number | undefined, string]]>([
  ["no workspace at all", [], null, null, [undefined, "empty"]],
  ["only suspended ones", [suspended12], 12, null, [undefined, "selectionRequired"]],
  ["one active, another remembered", [suspended12, membershipOf(14)], 12, null, [14, "single"]],
  ["several, none remembered", both, null, null, [undefined, "selectionRequired"]],
  ["several, one remembered", both, 14, null, [14, "ready"]],
  ["several, one remembered that is theirs no more", both, 99, null, [undefined, "selectionRequired"]],
  ["the host of one, another remembered", both, 14, "espace-12", [12, "ready"]],
  ["the host of the only one", [membershipOf(12)], null, "espace-12", [12, "single"]],
])("%s", (_name, espaces, remembered, tenantSubdomain, expected) =>
  expect(choose(espaces, remembered, tenantSubdomain)).toEqual(expected),
);

test("the host of a workspace where one has no active membership opens only its readers' catalogue", () => {
  // Returns a function because `toThrow` has to make the call itself; the catalogue case makes it
  // at once.
  const from = (pathname: string) => () =>
    chooseEspace([suspended12], { tenantSubdomain: "espace-12", pathname, readRemembered: () => 12 });
  expect(from("/espace/crm")).toThrow("Le sous-domaine espace-12 ne correspond à aucune adhésion espace active.");
  const inCatalogue = { espace: null, selectionStatus: "empty" };
  expect(from("/espace/mediatheques/catalogue-prive/demandes")()).toEqual(inCatalogue);
});

describe("a person can't select", () => {
  // 99 fails the first check and 12 the second; 14 passes both, so only the host can refuse it.
  test.each([
    ["a workspace of others", 99, null, "L’espace sélectionnée ne figure pas dans les adhésions."],
    ["one where they are suspended", 12, null, "L’espace sélectionnée ne possède pas une adhésion active."],
    [
      "one from the host of another",
      14,
      "espace-12",
      "L’espace sélectionné doit être ouvert depuis son propre sous-domaine.",
    ],
  ])("%s", (_name, espaceId, tenantSubdomain, message) =>
    expect(() => requireSelectable([suspended12, membershipOf(14)], espaceId, tenantSubdomain)).toThrow(message),
  );
});
