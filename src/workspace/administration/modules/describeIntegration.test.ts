/*
 * Checks how the three flags of an integration become a label and the usability of its switch.
 */
import { expect, test } from "vitest";
import { describeIntegration } from "./describeIntegration";

// Only the last case is unusable: an unwanted integration can't be switched on while its modules
// are off, but a wanted one can still be switched off.
test.each([
  [true, true, true, "Activée", true],
  [true, true, false, "Activée", true],
  [true, false, true, "En attente des modules liés", true],
  [true, false, false, "En attente des modules liés", true],
  [false, false, true, "Désactivée", true],
  [false, false, false, "Prérequis inactifs", false],
])("wanted %s, at work %s, its modules on %s: %s", (configuredActive, active, modulesActive, label, isUsable) =>
  expect(describeIntegration({ configuredActive, active, modulesActive })).toMatchObject({ label, isUsable }),
);
