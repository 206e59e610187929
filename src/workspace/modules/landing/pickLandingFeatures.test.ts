/*
 * Checks how the limit of six features is shared out among the groups, in order.
 */
import { expect, test } from "vitest";
import { pickLandingFeatures } from "./pickLandingFeatures";

const groupOf = (size: number) => ({
  title: `${size}`,
  description: "",
  features: Array.from({ length: size }, (_, index) => ({ title: `${index}`, description: "", details: [] })),
});

// Four features leave room for two of the next five; a group of seven uses up all six, so the one
// after it disappears.
test.each([
  [
    [4, 5],
    [4, 2],
  ],
  [[7, 3], [6]],
])("of groups of %j features, %j are shown", (sizes, shown) => {
  expect(pickLandingFeatures(sizes.map(groupOf)).map(({ features }) => features.length)).toEqual(shown);
});
