/*
 * Checks which `espaceId` values are accepted, and which message answers a missing or malformed
 * one.
 */
import { expect, test } from "vitest";
import { readAcceptedEspaceId } from "./readAcceptedEspaceId";

test("the joined workspace is named by its number alone", () => {
  // Returns a function, since `toThrow` must make the call itself to catch the error.
  const read = (search: string) => () => readAcceptedEspaceId(new URLSearchParams(search));
  expect(read("espaceId=12")()).toBe(12);
  for (const id of ["0", "007", "abc", "9007199254740993"])
    expect(read(`espaceId=${id}`)).toThrow("L’identifiant de l’espace accepté est invalide.");
  expect(read("")).toThrow("L’identifiant de l’espace accepté est obligatoire.");
});
