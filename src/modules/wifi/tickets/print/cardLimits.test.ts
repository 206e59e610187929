/*
 * Checks the exact lines, and their order, that a partial card gives for its limits.
 */
import { expect, test } from "vitest";
import { cardLimits } from "./cardLimits";

// The cases sit at the edges: 61 s rounds up to 2 min, 5400 s is no whole number of hours and
// stays 90 min, 0 still gets a line, and null gets none.
test.each([
  [{ durationSeconds: 7200, validitySeconds: 172_800 }, ["Durée : 2 h", "Validité : 2 j"]],
  [{ durationSeconds: 61, validitySeconds: 5400 }, ["Durée : 2 min", "Validité : 90 min"]],
  [{ durationSeconds: 0, validitySeconds: null, maxDevices: 1 }, ["Durée : 0 j", "Appareils : 1"]],
  [{ dataLimitBytes: 1.5e9 }, ["Quota : 1,5 Go"]],
  [{ dataLimitBytes: 1e6 }, ["Quota : 1 Mo"]],
  [{ dataLimitBytes: 1536 }, ["Quota : 1,536 Ko"]],
  [{ downloadRateBps: 2e6, uploadRateBps: 512_000 }, ["Réception : 2 Mb/s", "Envoi : 0,5 Mb/s"]],
  [{ downloadRateBps: 50_000, uploadRateBps: 32_000 }, ["Réception : 0,1 Mb/s", "Envoi : 32 Kb/s"]],
])("a card limited to %o", (card, lines) => expect(cardLimits(card)).toEqual(lines));
