import { expect, test } from "vitest";
import { planDigitDrift } from "./planDigitDrift";

const place = {
  area: { width: 1200, height: 900 },
  digit: { width: 120, height: 160, x: 600, y: 400 },
  index: 1,
  count: 3,
};

test("the middle of every draw moves a digit to the middle of its band, half-way to the back", () => {
  const drift = planDigitDrift(place, () => 0.5);
  expect(drift).toMatchObject({ z: -30, x: 0, y: 50 });
  expect(drift.scale).toBeCloseTo(0.97);
  expect(drift.opacity).toBeCloseTo(0.84);
});

test.each([0, 0.999])("a digit stays whole inside its band when every draw is %d", (draw) => {
  const { x, y, z, scale } = planDigitDrift(place, () => draw);
  const size = (900 / (900 - z)) * scale;
  const centre = { x: place.digit.x + x, y: place.digit.y + y };
  expect(centre.x - 60 * size).toBeGreaterThan(0);
  expect(centre.x + 60 * size).toBeLessThan(1200);
  expect(centre.y - 80 * size).toBeGreaterThan(300);
  expect(centre.y + 80 * size).toBeLessThan(600);
});

test("on a screen narrower than the digit, it drifts in the middle", () => {
  const narrow = { ...place, area: { width: 50, height: 900 } };
  expect(planDigitDrift(narrow, () => 0.9).x).toBe(25 - 600);
});
