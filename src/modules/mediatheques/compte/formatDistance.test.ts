import { expect, test } from "vitest";
import { formatDistance } from "./formatDistance";

test.each([
  [0.45, "450 m"],
  [1, "1 km"],
  [12.34, "12,3 km"],
])("%d km reads %s", (km, text) => expect(formatDistance(km)).toBe(text));
